namespace Skirmora.UI;

/// <summary>Shows a contest as the armies' race to the pot. The leader wears a crown, and fallen armies are dark.</summary>
public sealed class UILiveMissionScoreRace : Widget, IFrame
{
    const float Length = 530, Face = 40, Stack = 15, SecondsOfMove = 0.5f;

    /// <summary>How far the player's own face is moved ahead of faces with the same score, so that they don't hide it.</summary>
    const float OwnLead = 16;

    static readonly Color Fallen = Color.Of(0x4A4A55);

    readonly Dictionary<int, Image> faces = [];

    /// <summary>The faces of armies that are gone, kept for reuse.</summary>
    readonly Stack<Image> spare = [];

    /// <summary>The armies in their current order, the last one first.</summary>
    readonly List<(int Score, bool IsOwn, int ArmyId)> order = [];

    readonly Image crown = new(Signs.Rank) { Size = new(32, 32), IsActiveSelf = false };
    readonly Element track = new("race") { Size = new(Length, 36) };
    bool isDue, isLeaderDue;

    protected override Element Compose()
    {
        track.Children.Add(new Image { Stretch = Vector2.UnitX, Size = new(0, 7), Color = Color.Black.WithAlpha(0.5f) });
        return track;
    }

    protected override void Created()
    {
        HearWhenOn(LiveMissionController.OnLiveMissionStarted, mission => Begin());
        HearWhenOn(LiveMissionScore.OnLiveMissionScoreChanged, scores => isDue = true);
        HearWhenOn(LiveMissionController.OnLiveMissionTimerTicked, (left, isPause) => isLeaderDue = true);
    }

    protected override void Activated() => Begin();

    /// <summary>Puts all faces back at the start of the track.</summary>
    void Begin()
    {
        foreach (var armyId in faces.Keys)
            Free(armyId);
        isDue = true;
    }

    void Free(int armyId)
    {
        faces.Remove(armyId, out var face);
        face!.IsActiveSelf = false;
        spare.Push(face);
    }

    /// <summary>Updates at most once per frame, because scores change in bursts.</summary>
    void IFrame.Frame()
    {
        if (!isDue && !isLeaderDue || LiveMissionController.Instance?.CurrentLiveMission is not { } contest)
            return;
        if (isDue)
            Show(contest);
        // The leader can change even if the scores don't: in the last man standing contest, the largest army leads.
        ShowLeader(contest);
        isDue = isLeaderDue = false;
    }

    /// <summary>The faces of armies with the same score overlap, with the player's on top.</summary>
    void Show(LiveMission contest)
    {
        var (own, scores) = (Multiplayer.Client.LocalPlayer.Actor, contest.LiveMissionScore.GetCurrentScore());
        foreach (var armyId in faces.Keys)
            if (!scores.ContainsKey(armyId))
                Free(armyId);
        order.Clear();
        foreach (var (armyId, score) in scores)
            order.Add((score, armyId == own, armyId));
        order.Sort();
        for (var (first, next) = (0, 0); first < order.Count; first = next)
        {
            var score = order[first].Score;
            while (next < order.Count && order[next].Score == score)
                next++;
            var lead = next > first + 1 && order[next - 1].IsOwn ? OwnLead : 0;
            var front = Math.Clamp(contest.ShareOf(score) * (Length - Face), Math.Min(next - first - 1, 9) * Stack + lead, Length - Face);
            for (var i = first; i < next; i++)
                Place(order[i].ArmyId, front - (next - 1 - i) * Stack - (order[i].IsOwn ? 0 : lead), score < 0 ? Fallen : Color.White);
        }
    }

    void Place(int armyId, float place, Color color)
    {
        if (FaceOf(armyId) is not { } face)
            return;
        face.StopTweens();
        face.MoveTo(new Vector2(place, 0), SecondsOfMove).Eased(Ease.OutQuad);
        face.TintTo(color, SecondsOfMove);
        face.SiblingIndex = track.Children.Count - 1;
    }

    Image? FaceOf(int armyId)
    {
        if (faces.TryGetValue(armyId, out var face))
            return face;
        if (SwarmsController.Instance?.GetSwarmGroupByID(armyId) is not { } army)
            return null;
        face = spare.TryPop(out var free) ? free : AddFace();
        faces.Add(armyId, face);
        (face.Picture, face.Place, face.Color, face.IsActiveSelf) = (Avatars.Of(-1, army.UsedColorId), Vector2.Zero, Color.White, true);
        face.Children[0].IsActiveSelf = army.IsMine();
        return face;
    }

    Image AddFace()
    {
        var face = new Image { Anchor = Spot.Left, Size = new(Face, Face), Children = { new Image("ring") { Stretch = Vector2.One, Size = new(8, 8) } } };
        track.Children.Add(face);
        return face;
    }

    void ShowLeader(LiveMission contest)
    {
        var leader = contest.FindLeader() is { } armyId ? faces.GetValueOrDefault(armyId) : null;
        crown.IsActiveSelf = leader != null;
        if (leader != null)
        {
            crown.SetParent(leader, keepWorldPlace: false);
            leader.SiblingIndex = track.Children.Count - 1;
        }
        crown.Place = new(0, Face / 2 - 3);
    }
}
