using System.Text.RegularExpressions;
using PanelAnimationState = Skirmora.UI.UIInGameTopBarPanelHandler.PanelAnimationState;

namespace Skirmora.Tests;

/// <summary>No sign in a battle covers another one or the player's soldiers, whatever happens around the player's army.</summary>
public sealed partial class ClearViewTests : PlayerTest
{
    static readonly (int Width, int Height)[] Screens = [(1280, 720), (1024, 768), (720, 1280)];

    readonly Dictionary<BattleSign, (Vector2 From, Vector2 To)> signs = [];
    readonly SortedDictionary<string, int> faults = [];

    public static TheoryData<NetworkController.PlayScene, int, int> Islands => [..
        from island in Enum.GetValues<NetworkController.PlayScene>()
        from screen in Screens
        select (island, screen.Width, screen.Height)];

    public override void Dispose()
    {
        Screen.Resize(1280, 720);
        base.Dispose();
    }

    /// <summary>
    /// For a longer or a different battle: SECONDS=380 SEED=2 dotnet test --project tests/game -c Release --filter-class
    /// "*ClearViewTests"
    /// </summary>
    [Theory]
    [MemberData(nameof(Islands))]
    public void NoSignLiesOnAnother(NetworkController.PlayScene island, int width, int height)
    {
        var seconds = ByHand.Read("SECONDS", 20);
        Screen.Resize(width, height);
        OpenGame(island);
        Dice.SeedAll(ByHand.Read("SEED", 1));
        // Leaves only 10 seconds between contests and makes the round endless, so that many signs appear.
        (Balancing.Instance.LiveMissionDelayBetweenMissions, Balancing.Instance.RoundTimeInSeconds, Balancing.Instance.PointsNeededToWinRound) = (10, 1_000_000, int.MaxValue);
        RunTests.EnterBattle();
        var army = SwarmGroupController.Instance!;
        army.SetAI(true);
        var looks = 0;
        for (var second = 0; second < seconds; second++)
        {
            if (second % 5 == 0)
                army.UseActiveSkill(ActiveSkillType.Split);
            Pass(1);
            if (!army.IsAlive())
                continue;
            looks++;
            Look();
        }
        Assert.True(looks > seconds / 2);
        AssertClear();
    }

    [Theory]
    [InlineData("a victory")]
    [InlineData("a defeat")]
    [InlineData("the potions")]
    public void WhoWaitsForTheOthersReadsThatBeside(string news)
    {
        OpenGame(NetworkController.PlayScene.Level_01_VolcanoIsland);
        var server = new LoneServer();
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("eu", server.Cable.Connect)];
        RunTests.Until(() => Multiplayer.Client.IsReady && !Multiplayer.Client.IsOffline, "There is no server");
        RunTests.EnterBattle();
        // The potions may cover the contest.
        if (news != "the potions")
            LiveMissionController.Instance!.TriggerLiveMission(LiveMissionType.KillerKing);
        Pass(8);
        var own = SwarmGroupController.Instance!;
        if (news == "a defeat")
        {
            own.DeactivateSwarm(own.GetSwarms()[0], false, SwarmController.HitByType.None, false);
            RunTests.Until(() => GUIController.Instance!.IsKillScreenActive, "The army lives");
        }
        server.Cable.IsCut = true;
        RunTests.Until(() => NetworkController.Line == Line.Interrupted, "The connection lasts");
        // Armies crowd around the player's, so that there is hardly any room between them.
        var center = own.GetGroupCenter();
        foreach (var (i, army) in SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army != own).Index())
        {
            army.RequestRespawn(new(center.X + 9 * (i % 4) - 14, center.Z + 9 * (i / 4) + 5), legions: 1, heroID: 100, isBot: true);
            army.AiVision.DisableAi();
        }
        foreach (var (width, height) in Screens)
        {
            Screen.Resize(width, height);
            if (news == "a victory")
                GUIController.Instance!.ShowKilledPlayer("Ragnhild");
            if (news == "the potions")
                MainUIController.Instance!.ShowPotionWheel();
            for (var look = 0; look < 4; look++)
            {
                Pass(0.6);
                Look();
                Assert.Contains(signs.Keys, sign => Labels(sign.Object).Contains(Texts.Get("Battle.Waiting")));
            }
        }
        AssertClear();
    }

    void OpenGame(NetworkController.PlayScene island)
    {
        foreach (var map in Enum.GetNames<NetworkController.PlayScene>())
            Multiplayer.RegisterMap(map, () => Battlefield.Build(island.ToString()));
        DebugController.IsDebugBuild = false;
        Start(levelWithoutTutorial: 6);
        Pass(5);
        RunTests.ReadNewsOfLevel();
    }

    void AssertClear() =>
        Assert.True(faults.Count == 0, string.Join('\n', faults.OrderByDescending(fault => fault.Value).Select(fault => $"{fault.Value} s: {fault.Key}")));

    void Look()
    {
        signs.Clear();
        // Signs on the screen aren't checked while the contest's strip is moving, because it slides out from behind the scores.
        var isMoving = UIInGameTopBarPanelHandler.Instance is { CurrentPanelAnimationState: not (PanelAnimationState.NormalVisible or PanelAnimationState.AnnouncerVisible) };
        foreach (var canvas in Canvas.Shown)
            if (canvas.InWorld != null || !isMoving)
                Collect(canvas, canvas, null);
        foreach (var (i, (sign, area)) in signs.Index())
            foreach (var (other, taken) in signs.Take(i))
                if (area.From.X < taken.To.X && taken.From.X < area.To.X && area.From.Y < taken.To.Y && taken.From.Y < area.To.Y)
                    Note($"{Describe(other)} / {Describe(sign)}");
        foreach (var (sign, (from, to)) in signs)
            if (LiesOnSoldiers(sign, (from + to) / 2))
                Note($"{Describe(sign)} / the player's soldiers");
    }

    /// <summary>
    /// Whether a sign wrongly covers the player's soldiers. Only a large army's bar and the count of soldiers who have just joined may cover them.
    /// </summary>
    static bool LiesOnSoldiers(BattleSign sign, Vector2 middle) =>
        sign.Object.Parent?.GetInParents<BattleSign>() != null && sign.Object.Children is not [SwarmGain]
        && sign.Object.GetInParents<SwarmController>() is { IsOwnPlayerSwarm: true } swarm && Camera.Main is { } camera
        && Vector2.Distance(middle, camera.ToScreen(swarm.GetSwarmPosition())) < swarm.GetRadius() * camera.PixelsPerUnit;

    void Note(string fault) => faults[fault] = faults.GetValueOrDefault(fault) + 1;

    static string Describe(BattleSign sign) => AnyNumber.Replace(string.Join(' ', Labels(sign.Object).Prepend(sign.Object.Name)), "#");

    static IEnumerable<string> Labels(SceneObject item) =>
        item.Children.Where(child => child.IsActive).SelectMany(child => Labels(child).Prepend((child as Label)?.Text ?? "")).Where(text => text != "");

    void Collect(Element element, Canvas canvas, BattleSign? sign)
    {
        if (!element.IsActive || element.Alpha <= 0.05f)
            return;
        element.Arrange();
        sign = element.Get<BattleSign>() is { IsOn: true } own ? own : sign;
        if (element is Label { Text: not "" } or Image { Color.A: > 0, Fill: > 0 } && Find(element, canvas) is var (from, to)
            && to.X > 0 && to.Y > 0 && from.X < Screen.Width && from.Y < Screen.Height)
        {
            if (sign == null && element is Label { Text: var text })
                Note($"'{text}' on {canvas.Name} is no sign");
            if (sign != null)
                signs[sign] = signs.TryGetValue(sign, out var area) ? (Vector2.Min(area.From, from), Vector2.Max(area.To, to)) : (from, to);
        }
        foreach (var child in element.Children.OfType<Element>())
            Collect(child, canvas, sign);
    }

    /// <summary>The corners of the part that is drawn, in pixels.</summary>
    static (Vector2 From, Vector2 To) Find(Element element, Canvas canvas)
    {
        var (left, right) = (0f, 1f);
        if (element is Label label && element.Extent.X > 0)
        {
            var width = label.Width / label.Extent.X;
            (left, right) = (label.Align.X * (1 - width), label.Align.X * (1 - width) + width);
        }
        var corners = ((Vector2[])[new(left, 0), new(right, 0), new(left, 1), new(right, 1)]).Select(spot => canvas.ToPixel(element.PointAt(spot))).ToArray();
        return (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
    }

    [GeneratedRegex(@"\d+")]
    static partial Regex AnyNumber { get; }
}
