namespace Skirmora.ConquerObjects;

/// <summary>A chest with cards. Each time it appears, its place is chosen at random.</summary>
/// <param name="spawnPositions">The places where it can be.</param>
public sealed class TreasureSkillCard(
    SceneObject goTreasure, Volume collider, IndicatorPositionReporter indicatorPositionReporter, IReadOnlyList<Vector3> spawnPositions)
    : HiddenTreasure(goTreasure, Signs.CardTreasure, "card-treasure/empty", collider, farewell: 4, indicatorPositionReporter)
{
    /// <summary>How many chests fit into the treasure room.</summary>
    public const int MostChests = 4;

    int spawnPositionIndex;

    /// <summary>Raised when a treasure appears (true) or disappears (false), with its place.</summary>
    public static Signal<bool, Vector3> OnTreasureEnabled { get; } = new();

    /// <summary>Raised with the place of a chest that the player has won.</summary>
    public static Signal<Vector3> OnTreasureSkillCardConquered { get; } = new();

    public override Type ObjectType => Type.TreasureSkill;

    protected override void Created()
    {
        base.Created();
        Shared.Receive<byte, int, int, int>("ReceiveTreasureStateUpdate", From.Master, ReceiveTreasureStateUpdate);
        Hear(OnConquerAreaEntered, HandleOnConquerAreaEntered);
    }

    static bool HasRoom => TreasureChestController.Instance is { } chests && chests.GetNumberOfChests() < MostChests;

    /// <summary>Warns the player if the treasure room is full, because conquering this chest would then give nothing.</summary>
    void HandleOnConquerAreaEntered(int conquererId, Type objectType, Vector3 origin)
    {
        if (objectType == Type.TreasureSkill && conquererId == Multiplayer.Client.LocalPlayer.Actor && !HasRoom)
            SayThatThereIsNoRoom();
    }

    static void SayThatThereIsNoRoom() => GUIController.Instance?.ShowPlayerFeedbackText(Texts.Get("FeedbackFight.NoRoomForChest"));

    protected override void EndCoolDown()
    {
        spawnPositionIndex = Dice.Rules.Int(0, spawnPositions.Count);
        base.EndCoolDown();
    }

    protected override void SendStateUpdate(ConquerState state, int time, int owner) =>
        Shared.Call("ReceiveTreasureStateUpdate", To.All, (byte)state, time, owner, spawnPositionIndex);

    void ReceiveTreasureStateUpdate(byte state, int time, int owner, int positionIndex)
    {
        if (positionIndex < 0 || positionIndex >= spawnPositions.Count)
            return;
        spawnPositionIndex = positionIndex;
        Object.Position = spawnPositions[positionIndex];
        ReceiveStateUpdate(state, time, owner);
    }

    protected override void OnAppearance(bool isThere)
    {
        base.OnAppearance(isThere);
        OnTreasureEnabled.Raise(isThere, Object.Position);
    }

    protected override void UseObjectEffect()
    {
        if (!IsOwnersPeer)
            return;
        if (!HasRoom)
        {
            SayThatThereIsNoRoom();
            return;
        }
        TreasureChestController.Instance!.GetNewChest(add: true, isTutorialScoreRewardChest: false);
        WonPrize.Show(Signs.Cards, 0, Object.Position);
        OnTreasureSkillCardConquered.Raise(Object.Position);
        AnalyticsController.Instance?.LogEvent("SkillCardConquered");
    }
}
