using static Skirmora.Enums;

namespace Skirmora;

// The building blocks of the scripts.
public sealed partial class TutorialController
{
    /// <summary>After this many seconds without an order to the army, the player is shown the way.</summary>
    const float Patience = 10;

    /// <summary>If the player hasn't beaten an enemy for this many seconds, the nearest one approaches and stands still.</summary>
    const float LongestHunt = 8;

    /// <summary>The minimum distance, in units, between the edge of the view and the place that the hand points at.</summary>
    const float Pointing = 8;

    /// <summary>The dialogs that are followed directly by another one.</summary>
    static readonly int[] WithSequel = [3, 5, 8, 23, 41, 42];

    /// <summary>Whether another dialog follows this one directly.</summary>
    public static bool IsRemark(int dialog) => WithSequel.Contains(dialog);

    double lastDeed;

    static SwarmGroupController? Own => SwarmGroupController.Instance;

    void HandleOnTutorialDialogClosed(int dialogIndex)
    {
        CurrentDialogIndex = dialogIndex;
        if (!IsRemark(dialogIndex))
            CharacterDialog.Instance?.HideDialog();
    }

    void HandleOnNewSwarmGroupMoveOrder(int armyId, Vector3 target)
    {
        if (armyId == Multiplayer.Client.LocalPlayer.Actor)
            lastDeed = Time.Now;
    }

    /// <summary>Shows a dialog, and waits until the player continues.</summary>
    Wait Say(int dialog, DialogSpeaker speaker) => Wait.For(Run(Speak(dialog, speaker)));

    IEnumerator<Wait> Speak(int dialog, DialogSpeaker speaker)
    {
        CurrentDialogIndex = 0;
        CharacterDialog.Instance!.ShowTutorialDialog(dialog, speaker, DialogButtons.TapContinue);
        while (CurrentDialogIndex != dialog)
            yield return Wait.Frame;
    }

    /// <summary>Opens a window, and waits until it is closed. If it doesn't open, continues at once.</summary>
    Wait Ask(FeedbackScreen window) => Wait.For(Run(Open(window)));

    static IEnumerator<Wait> Open(FeedbackScreen window)
    {
        UIFeedbackController.Instance!.OpenFeedbackScreen(window);
        while (UIFeedbackController.Instance.IsAnyFeedbackScreenOpen)
            yield return Wait.Frame;
    }

    /// <summary>Gives the player a task in the battle, and waits until it is done.</summary>
    /// <param name="goal">The place to go to.</param>
    /// <param name="patience">How many seconds without an order to wait before showing the player the way.</param>
    Wait Do(int mission, Func<Vector3?> goal, float patience = Patience) => Wait.For(Run(Achieve(mission, goal, patience)));

    IEnumerator<Wait> Achieve(int number, Func<Vector3?> goal, float patience)
    {
        var missions = MissionController.Instance!;
        missions.GenerateTutorialMission(number);
        TutorialGuide.ShowWay(() => Time.Now - lastDeed >= patience ? PointTo(goal()) : null);
        var (won, lastWin) = (0, Time.Now);
        while (missions.GetCurrentMission() is { } mission && !mission.IsDone())
        {
            if (mission.CurrentValue != won)
                (won, lastWin) = (mission.CurrentValue, Time.Now);
            if (mission.MissionTarget == MissionTarget.Army && Time.Now - lastWin > LongestHunt)
                Lure(FindNearestBot());
            yield return Wait.Frame;
        }
        missions.CheckFinishMission();
        TutorialGuide.Ask(null);
    }

    /// <summary>Makes a bot stop where it is.</summary>
    static void Halt(SwarmGroupController? army)
    {
        army?.AiVision.DisableAi();
        army?.MoveToSwarmCenter(army.GetGroupCenter());
    }

    /// <summary>Switches off the bot that controls an enemy. If the enemy is far away, sends it to the player's army.</summary>
    static void Lure(SwarmGroupController? enemy)
    {
        const float near = 45;
        if (enemy == null || Own is not { } own)
            return;
        enemy.AiVision.DisableAi();
        if (Vector3.Distance(enemy.GroupCenter, own.GroupCenter) > near)
            StandBefore(own, enemy);
    }

    /// <summary>Sends an enemy to a place right in front of an army.</summary>
    static void StandBefore(SwarmGroupController? army, SwarmGroupController? enemy)
    {
        const float gap = 7;
        if (army?.GetSwarms().FirstOrDefault() is not { } swarm || enemy == null)
            return;
        var place = army.GetGroupCenter() + swarm.GetSwarmDirection() * (army.GetWholeSwarmGroupRadius() + enemy.GetWholeSwarmGroupRadius() + gap);
        if (Vector3.Distance(enemy.GetGroupCenter(), place) > 1)
            enemy.MoveToSwarmCenter(place);
    }

    static Vector3? PointTo(Vector3? goal)
    {
        if (Own is not { } army || goal is not { } place)
            return null;
        var way = place - army.GroupCenter;
        // Point nowhere if the army has already arrived. One that only marches across the goal still needs the hand.
        if (army.IsSwarmAtTarget() && way.Length() < army.GetWholeSwarmGroupRadius() + ConquerTemplates.Reach)
            return null;
        var (least, step) = (army.GetWholeSwarmGroupRadius() + Pointing, way.Direction());
        for (var distance = way.Length(); distance > least; distance--)
            if (CanPointAt(army.GroupCenter + step * distance))
                return army.GroupCenter + step * distance;
        return army.GroupCenter + step * Math.Min(way.Length(), least);
    }

    /// <summary>Whether the place is in view, and a click there leads to it, not to a button or to what a sign stands for.</summary>
    static bool CanPointAt(Vector3 place) =>
        Camera.Main is { } camera && camera.Sees(place, -Pointing) && camera.ToScreen(place) is var pixel
        && !BattleSign.IsBehindPanel(pixel) && BattleSign.FindGoal(pixel) == null;

    /// <summary>Makes the camera follow an army.</summary>
    static void Follow(SwarmGroupController? army, bool isEnemy = false)
    {
        if (army != null)
            CameraController.Instance?.FollowSwarm(army, isEnemy);
    }

    /// <summary>The armies of all bots, in the order in which they joined.</summary>
    static IEnumerable<SwarmGroupController> Bots =>
        (SwarmsController.Instance?.GetAllSwarmGroups() ?? []).Where(static army => !army.IsPlayerGroup() && army.IsOwner());

    static SwarmGroupController? FindNearestBot() =>
        Own is { } own ? Bots.Where(static army => army.IsAlive()).MinBy(army => Vector3.Distance(army.GroupCenter, own.GroupCenter)) : null;

    static void KillBots()
    {
        foreach (var army in Bots.ToArray())
        {
            SwarmIndicatorController.Instance?.RemoveSwarmInidicator(army.GetGroupID());
            army.Object.Destroy();
        }
    }

    /// <summary>Creates a small army led by a bot.</summary>
    /// <param name="place">If left out, the army starts at a spawn point.</param>
    static void CreateBot(Vector3 place = default) => UnitCreator.Instance?.CreateBots(1, place, Balancing.Instance.MaxCollectableBoids[0]);

    /// <summary>A place at this distance from the player's army, towards the middle of the map.</summary>
    static Vector3 BesideArmy(float distance)
    {
        var own = Own?.GetGroupCenter() ?? Vector3.Zero;
        return own + (own.X > 0 ? -distance : distance) * Vector3.UnitX;
    }

    /// <summary>The direction, if possible to the middle of the map, in which nothing stands between the player's army and a place at this distance.</summary>
    static Vector3 FindOpenSide(float distance)
    {
        const int steps = 8;
        var (own, radius) = (Own?.GetGroupCenter() ?? Vector3.Zero, Own?.GetWholeSwarmGroupRadius() ?? 0);
        var field = EnvironmentController.Instance!;
        bool IsFree(Vector3 place) => field.IsWalkable(place) && field.HasRoom(place, radius);
        bool IsOpen(Vector3 side) => Enumerable.Range(1, steps).All(step => IsFree(own + side * distance * step / steps));
        int[] turns = [0, 30, -30, 60, -60, 90, -90];
        var sides = turns.Select(turn => Helpers.PolarToCartVec3(own.X > 0 ? turn + 180 : turn, 1)).ToList();
        return sides.FirstOrDefault(IsOpen, sides[0]);
    }
}
