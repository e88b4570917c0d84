namespace Skirmora.UI;

/// <summary>The armies of a contest as a race to the pot: who leads wears a crown, and whoever has fallen is dark.</summary>
public sealed class UILiveMissionScoreRace : Widget, IFrame
{
    const float Length = 530, Face = 40, Stack = 15, SecondsOfMove = 0.5f;

    static readonly Color Fallen = Color.Of(0x4A4A55);

    readonly Dictionary<int, Image> faces = [];
    readonly Image crown = new("crown") { Size = new(28, 22), IsActiveSelf = false };
    readonly Element track = new("race") { Size = new(Length, 36) };
    bool isDue, isLeaderDue;

    protected override Element Compose()
    {
        track.Children.Add(new Image { Stretch = Vector2.UnitX, Size = new(0, 7), Color = Color.Black.WithAlpha(0.5f) });
        return track;
    }

    protected override void Activated()
    {
        Hear(LiveMissionController.OnLiveMissionStarted, mission => Begin());
        Hear(LiveMissionScore.OnLiveMissionScoreChanged, scores => isDue = true);
        Hear(LiveMissionController.OnLiveMissionTimerTicked, (left, isPause) => isLeaderDue = true);
        Begin();
    }

    void Begin()
    {
        foreach (var armyId in faces.Keys.ToArray())
            Remove(armyId);
        isDue = true;
    }

    void Remove(int armyId)
    {
        // It would go with the face that wears it.
        crown.SetParent(track, keepWorldPlace: false);
        faces[armyId].Destroy();
        faces.Remove(armyId);
    }

    /// <summary>Scores change in bursts.</summary>
    void IFrame.Frame()
    {
        if (!isDue && !isLeaderDue || LiveMissionController.Instance?.CurrentLiveMission is not { } contest)
            return;
        if (isDue)
            Show(contest);
        // Among the last men the largest army leads, whatever the scores are.
        ShowLeader(contest);
        isDue = isLeaderDue = false;
    }

    void Show(LiveMission contest)
    {
        var scores = contest.LiveMissionScore.GetCurrentScore();
        foreach (var gone in faces.Keys.Where(armyId => !scores.ContainsKey(armyId)).ToArray())
            Remove(gone);
        foreach (var tie in scores.GroupBy(static row => row.Value))
            Place(contest, tie.Key, [.. tie.Select(static row => row.Key)]);
    }

    /// <summary>Those who are equal stand close together, the player's own army before the others.</summary>
    void Place(LiveMission contest, int score, int[] armyIds)
    {
        var own = Multiplayer.Client.LocalPlayer.Actor;
        var share = ShareOf(contest, score);
        foreach (var (i, armyId) in armyIds.OrderBy(armyId => armyId == own).Index())
        {
            if (FaceOf(armyId) is not { } face)
                continue;
            var behind = (armyIds.Length - 1 - i) * Stack;
            var place = Math.Clamp(share * (Length - Face), Math.Min(armyIds.Length - 1, 9) * Stack, Length - Face) - behind;
            face.StopTweens();
            face.MoveTo(new Vector2(place, 0), SecondsOfMove).Eased(Ease.OutQuad);
            face.TintTo(score < 0 ? Fallen : Color.White, SecondsOfMove);
            face.SiblingIndex = track.Children.Count - 1;
        }
    }

    /// <summary>How far along the track that score is. Without a target there is only here and there.</summary>
    static float ShareOf(LiveMission contest, int score) =>
        contest.LiveMissionData.TargetValue is > 0 and var target ? Math.Clamp((float)score / target, 0, 1)
        : contest is LiveMissionLastManStanding ? score < 0 ? 0 : 1
        : score > 0 ? 1 : 0;

    Image? FaceOf(int armyId)
    {
        if (faces.TryGetValue(armyId, out var face))
            return face;
        if (SwarmsController.Instance?.GetSwarmGroupByID(armyId) is not { } army)
            return null;
        face = new Image { Picture = Avatars.Of(-1, army.UsedColorId), Anchor = Spot.Left, Size = new(Face, Face) };
        if (army.IsMine())
            face.Children.Add(new Image("ring") { Stretch = Vector2.One, Size = new(8, 8) });
        faces.Add(armyId, face);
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
