/*
 * Plays a whole battle on an island and wins a camp, treasures and power-ups with the player's
 * army. Take does the work for each prize: it clears the place of other armies, puts the player's
 * there and waits until it has won. Afterwards the game is started again, and Kept compares
 * potions and chests from before and after. The steps share one running game, so the counts taken
 * at the beginning must be read before the first Take.
 */
using PowerUpType = Skirmora.ConquerObjects.PowerUp.PowerUpType;

namespace Skirmora.Tests;

/// <summary>The player wins everything that there is to win on a real island.</summary>
public sealed class HarvestTests : PlayerTest
{
    public HarvestTests()
    {
        Start();
        Pass(5);
    }

    static SwarmGroupController Own => SwarmGroupController.Instance!;

    static ConquerObject Find(string name) => SceneObject.Find(name)!.GetInChildren<ConquerObject>()!;

    /// <summary>Keeps the player's army at the prize until it has won, and sends all other armies away.</summary>
    static void Take(ConquerObject prize)
    {
        var place = Helpers.Vector3ToVector2(prize.Object.Position);
        // The others go to the mirror image of the place, so that no larger army claims the prize.
        foreach (var other in SwarmsController.Instance!.GetAllSwarmGroups().Where(static army => army != Own).SelectMany(static army => army.GetSwarms()))
            Put(other, -place);
        var swarm = Own.GetSwarms()[0];
        Put(swarm, place);
        // Fights can't cost the army its soldiers while it waits.
        swarm.SetInvincible(1000);
        // The prize must be open when Take is called, because the wait covers only its countdown
        // and one second more.
        Pass(prize.TimeToConquer + 1);
        Assert.Equal((ConquerState.CoolDown, Own.GetGroupID()), (prize.ConquerState, prize.CurrentOwner));
    }

    static void Put(SwarmController swarm, Vector2 place) => swarm.InitSwarm(new() { BoidCount = (ushort)swarm.BoidCount, SpawnPosition = place });

    [Fact]
    public void EverythingOnAnIslandCanBeWonAndWhatIsKeptSurvivesARestart()
    {
        StartBattle();
        // Stops the contest, because during some contests there is nothing else to win.
        LiveMissionController.Instance!.StopLiveMission();
        // Bots that still think would march back from where Take puts them.
        SwarmsController.Instance!.GetAllSwarmGroups().ForEach(static army => army.AiVision.DisableAi());
        var (soldiers, gold, chests) = (Own.GetGroupBoidCount(), GameController.Instance!.GoldCollectedInSession, TreasureChestController.Instance!.GetNumberOfChests());

        Take(Find("camp 1"));
        Assert.True(Own.GetGroupBoidCount() >= soldiers + 50);
        foreach (var name in (string[])["treasure 1", "card-treasure"])
        {
            ((VanishingObject)Find(name)).Appear();
            Take(Find(name));
        }
        Assert.True(GameController.Instance.GoldCollectedInSession >= gold + 12);
        Assert.Equal(chests + 1, TreasureChestController.Instance.GetNumberOfChests());

        var used = new List<PowerUpType>();
        PowerUpManager.OnPowerUpUsed.Add(Note);
        while (used.Count < 3)
        {
            // The shrine just won is cooling down, so the next round picks another open one. First
            // throws if there is none.
            Take(BattlefieldInfo.Instance!.PowerUps.First(shrine => shrine.ConquerState == ConquerState.Open));
            // Read before the key is pressed, since this is the power-up that Q is expected to
            // use.
            var held = PowerUpManager.Instance!.PowerUpType1;
            Input.Press(Key.Q);
            Input.Release(Key.Q);
            Pass(0.5);
            Assert.Equal(held, used[^1]);
        }
        // Ends the listening before the restart below.
        PowerUpManager.OnPowerUpUsed.Remove(Note);
        Assert.All(Conquest.All, static kind => Assert.Contains(BattlefieldInfo.Instance!.Prizes, prize => prize.ObjectType == kind.Type));

        BuffController.Instance!.Purchase("109");
        var kept = Kept();
        // Writes out what is saved before the second Start loads it again.
        Settings.Flush();
        Start();
        Assert.Equal(kept, Kept());

        void Note(SwarmGroupController army, PowerUpType powerUp, Vector3 place) => used.Add(powerUp);
    }

    /// <summary>
    /// Puts everything into one string, so that a difference shows at once in the failed assertion.
    /// A chest without chosen content is listed by its state alone.
    /// </summary>
    static string Kept() => string.Join(", ",
        BuffController.Instance!.GetPlayerPotionInventoryList().Select(potion => $"{potion}")
            .Concat(TreasureChestController.Instance!.GetAvailableChest().Select(chest => $"{chest.State} {chest.GetChosenChestContent()?.ProductID}")));
}
