/*
 * Judges a running battle from inside one player's copy of the game. After Begin, Complain is to
 * be called again and again: it gathers the rules from Find and FindInSwarms, each with a text, a
 * condition and a patience in seconds, and remembers in Since when each broken rule was first
 * noticed. A fault is returned once it has outlasted its patience, together with the errors that
 * Ear has collected from the log. Durations are measured only between calls, so rare calls notice
 * faults late. All state is static.
 */
using PoolType = Skirmora.BoidPool.PoolType;
using SwarmState = Skirmora.SwarmLogic.SwarmController.SwarmState;

namespace Skirmora.Tests;

/// <summary>Checks one player's battle: the army must do what it should, and the screen must show the truth.</summary>
static class Critic
{
    /// <summary>Trees slow swarms down, so a swarm is only reported as slow below this share of the speed that it should have among trees.</summary>
    const float LeastSpeed = 0.9f;

    static readonly PoolType[] Companions = [PoolType.Goat, PoolType.Dragon, PoolType.Ballista, PoolType.Catapult];

    /// <summary>
    /// When each present fault was first noticed, by its text; infinity once it was reported.
    /// </summary>
    static readonly Dictionary<string, double> Since = [];
    /// <summary>
    /// A buffer refilled for each visible swarm. The rules that count in it are evaluated while the
    /// sequence is being read, so two readers at once would disturb each other.
    /// </summary>
    static readonly List<Boid> Units = [];
    /// <summary>
    /// Kept up to date by Ear from the game's event, and read by IsSlow to excuse these swarms.
    /// </summary>
    static readonly HashSet<SwarmController> Slowed = [];

    static SwarmGroupController? Army => SwarmGroupController.Instance;
    static GUIController Panels => GUIController.Instance!;
    static LiveMissionType Contest => LiveMissionController.Instance!.GetCurrentLiveMissionType();

    /// <summary>Whether the player sees the battle, without a window or countdown in front of it.</summary>
    static bool IsFree =>
        GameController.Instance!.CurrentMatch == GameController.MatchState.Running && MainUIController.Instance!.CurrentGameScreen == GameScreen.Battle
        && !UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen && !LeaderboardController.Instance!.IsRoundFinished
        && LogoAnimationCanvas.Instance!.CurrentLogoAnimationState == LogoAnimationCanvas.LogoAnimationState.Idle;

    public static void Begin()
    {
        Since.Clear();
        Slowed.Clear();
        Scenes.Lasting.Add(new SceneObject("critic") { Components = { new Ear() } });
    }

    /// <summary>What was wrong for longer than allowed, and the errors that the player's game logged.</summary>
    public static string[] Complain()
    {
        // Only broken rules are kept before duplicates are dropped, so a kept rule can't hide a
        // broken one with the same text. Duplicates, such as two swarms described alike, would
        // make the dictionary throw.
        var wrong = Find().Where(static rule => rule.IsSo).DistinctBy(static rule => rule.Fault).ToDictionary(static rule => rule.Fault, static rule => rule.Patience);
        // A fault that is gone loses its start, so it must last its full patience again. That
        // includes rules that Find didn't reach because a window was open or the army had fallen.
        foreach (var gone in Since.Keys.Except(wrong.Keys).ToArray())
            Since.Remove(gone);
        // The array is filled here, before the errors are cleared. HasLasted changes Since, so it
        // must run just once per fault.
        string[] all = [.. wrong.Where(static fault => HasLasted(fault.Key, fault.Value)).Select(static fault => fault.Key), .. Ear.Errors];
        Ear.Errors.Clear();
        return all;
    }

    /// <summary>Whether a fault has lasted too long and must be reported. Each is reported once, and again only if it disappears and returns.</summary>
    static bool HasLasted(string fault, double patience)
    {
        Since.TryAdd(fault, Time.Now);
        // A fault first seen at 10 with a patience of 1 is reported by the first call after 11.
        // Even with a patience of 0 it takes a second, later call. After the report, infinity
        // keeps this condition true.
        if (Time.Now <= Since[fault] + patience)
            return false;
        Since[fault] = double.PositiveInfinity;
        return true;
    }

    static IEnumerable<(string Fault, bool IsSo, double Patience)> Find()
    {
        var (army, isFree) = (Army, IsFree);
        var lives = army?.IsAlive() == true;
        yield return ("lives without controls", isFree && lives && Panels.PanelGameUI is not { IsOn: true, Skills.IsOn: true }, 2);
        yield return ("lives and is told to be beaten", isFree && lives && Panels.IsKillScreenActive, 1);
        // Either the kill screen or the spectator's controls count as a way back.
        yield return ("has fallen and knows no way back", isFree && !lives && !Panels.IsKillScreenActive && Panels.PanelGameUI is not { IsOn: true, IsSpectator: true }, 10);
        yield return ("sees two rows of faces", Panels is { PanelEmojiReaction.IsOn: true, PanelKilledBy.IsOn: true }, 0);
        // The rules below need a living army that the player can see and command.
        if (!isFree || army == null || !lives)
            yield break;
        // Checked only late in a march, when the swarms have had time to turn. Without a point on
        // the ground there is nothing to check.
        yield return ("takes no orders", Fidget.IsUnderWay && !army.IsBusy && Fidget.Goal is { } goal && !army.GetSwarms().TrueForAll(swarm => IsOnWay(swarm, goal)), 1);
        yield return ("waits for ever", army.IsBusy, 20);
        yield return ("aims for ever", army.GetCurrentSwarmState() is SwarmState.RangeAttack && army.GetActiveSkill(ActiveSkillType.RangeAttack) == null, 1);
        // Aiming and a running goat may widen the view, so they are exempt; the added 1 leaves
        // some margin.
        yield return ("sees the field from afar", Camera.Main!.Size > LargestView(army) + 1 && army.Aiming == SwarmState.Normal && army.GroupTerrorGoat == null, 3);
        yield return ("has no arrows in their festival", Contest == LiveMissionType.ArrowFestival && army.GetActiveSkill(ActiveSkillType.RangeAttack) == null, 1);
        foreach (var card in SkillCardController.Instance!.GetCurrentSelectedSkillCards())
            yield return ($"holds a card in vain: {card.SkillType}", card.Id != 0 && army.GetActiveSkill(card.SkillType) == null, 3);
        var (wanted, shown) = (ChooseButtons(army), SeeButtons());
        // Both lists are part of the text, so a change in either makes it a new fault with a new
        // start.
        yield return ($"sees other buttons than he should: {wanted} / {shown}", wanted != shown, 1);
        // Includes the armies of others, as this player's game shows them.
        foreach (var other in SwarmsController.Instance!.GetAllSwarmGroups())
            foreach (var fault in FindInSwarms(other))
                yield return fault;
    }

    static float LargestView(SwarmGroupController army) =>
        Balancing.Instance.MaxZoom[army.GetGroupStrength()] + Balancing.Instance.StandingZoomOut[army.GetGroupStrength()];

    static bool IsOnWay(SwarmController swarm, Vector3 goal)
    {
        // Height is ignored; only the way along the ground counts.
        var way = (goal - swarm.GetSwarmPosition()) with { Y = 0 };
        // Close to the goal, any direction will do. Checking that first also keeps a way of length
        // zero from being normalized. Otherwise 0.7 allows about 45 degrees to either side, if the
        // swarm's direction has length 1.
        return way.Length() < swarm.GetRadius() + 6 || Vector3.Dot(Vector3.Normalize(way), swarm.GetSwarmDirection()) > 0.7f;
    }

    static IEnumerable<(string Fault, bool IsSo, double Patience)> FindInSwarms(SwarmGroupController army)
    {
        var (name, swarms) = (army.GetPlayerName(), army.GetSwarms());
        var isAiming = army.Aiming == SwarmState.RangeAttack;
        foreach (var swarm in swarms)
        {
            var id = $"{name}'s swarm {swarm.GetSwarmId()}";
            yield return ($"{id} is slow", !isAiming && IsSlow(swarm), 1);
            // Comparing only with lower ids reports each pair once and never compares a swarm with
            // itself.
            yield return ($"{id} doesn't merge", !army.IsBusy && army.Aiming == SwarmState.Normal && swarms.Exists(other =>
                other.GetSwarmId() < swarm.GetSwarmId() && Vector3.Distance(other.GetSwarmPosition(), swarm.GetSwarmPosition()) < 0.5f), 3);
            if (!swarm.IsVisible)
                continue;
            // Strength counts from 0 and the badge from 1, so strength 2 must read 3.
            yield return ($"{id} has a wrong badge", ReadBadge(swarm) != swarm.GetSwarmStrength() + 1, 3);
            Units.Clear();
            swarm.Object.CollectInChildren(Units);
            // Each visible swarm must show exactly one of each kind that its army has, and none
            // while the army is a golden goat.
            foreach (var kind in Companions)
                yield return ($"{id} has too few or many of {kind}", Units.Count(unit => unit.Kind == kind) != (!army.IsGoldenGoat && Has(army, kind) ? 1 : 0), 1);
        }
    }

    static bool IsSlow(SwarmController swarm)
    {
        var tuning = Balancing.Instance;
        // Speed is a percentage: a table value of 8 and a Speed of 150 give 8 / 4 * 150 / 100 = 3.
        // With a forest factor of 0.5, the swarm is slow below 0.9 * 3 * 0.5 = 1.35.
        var speed = tuning.SwarmSpeedDependingOnSwarmStrength[swarm.GetSwarmStrength()] / 4f * swarm.SwarmUpgrades.Speed / 100;
        // A swarm at its target, unable to move, being slowed down or at speed 0 isn't called
        // slow.
        return !swarm.SwarmAtTarget && swarm.CanMoveSwarm && !Slowed.Contains(swarm) && swarm.SwarmSpeedPerSecond is > 0 and var actual
            && actual < LeastSpeed * speed * tuning.ForestSpeedDecrease[swarm.GetSwarmStrength()];
    }

    static int ReadBadge(SwarmController swarm)
    {
        var labels = new List<SwarmLabel>();
        swarm.Object.CollectInChildren(labels);
        // Anything but a single label that starts with a caption gives 0, which matches no
        // strength and so counts as a wrong badge.
        return labels is [{ Strength.Children: [Caption level, ..] }] ? int.Parse(level.Text) : 0;
    }

    /// <summary>
    /// The last case takes whatever isn't listed, so a new kind in Companions needs its own line
    /// here.
    /// </summary>
    static bool Has(SwarmGroupController army, PoolType kind) => kind switch
    {
        PoolType.Goat => army.HasGoat,
        PoolType.Dragon => army.HasDragon,
        PoolType.Ballista => army.HasBallista,
        _ => army.HasCatapult,
    };

    /// <summary>
    /// The buttons that the player should see: while aiming, only the one that cancels the attack; while a goat runs, only the one that makes it explode.
    /// </summary>
    static string ChooseButtons(SwarmGroupController army)
    {
        var (arrows, hero) = (ActiveSkillType.RangeAttack, army.HeroSkillData?.SkillType ?? ActiveSkillType.None);
        var cards = SkillCardController.Instance!.GetCurrentSelectedSkillCards().Select(card => card.SkillType);
        // The order matters: the golden goat, with no buttons, and the range attack come before
        // the case for all other special states, which leaves only the hero's button. In the arrow
        // festival, arrows replace the hero and only split cards remain.
        return Write(army.GetCurrentSwarmState() switch
        {
            SwarmState.GoldenGoat => [],
            SwarmState.RangeAttack => [arrows],
            not SwarmState.Normal => [hero],
            _ when Contest == LiveMissionType.ArrowFestival => [.. cards.Where(card => card == ActiveSkillType.Split), arrows],
            _ => [.. cards, hero],
        });
    }

    static string SeeButtons()
    {
        var buttons = new List<UISkillButton>();
        Panels.PanelGameUI!.Skills.Element.CollectInChildren(buttons);
        // Both lists go through Write, which sorts them and drops duplicates, so the position of
        // the buttons makes no difference.
        return Write(buttons.Where(button => button.IsOn).Select(button => button.GetActiveSkillType()));
    }

    /// <summary>Lists the skills that have a button. A card that makes the army faster has none.</summary>
    static string Write(IEnumerable<ActiveSkillType> skills) =>
        string.Join(" ", skills.Where(skill => skill is not (ActiveSkillType.None or ActiveSkillType.Speed)).Distinct().Order());

    /// <summary>Notes what can't be looked up later: logged errors, and which swarms are being slowed down.</summary>
    sealed class Ear : Component
    {
        public static List<string> Errors { get; } = [];

        protected override void Activated()
        {
            Errors.Clear();
            // The log's event is static and would keep calling this handler, so Deactivated has to
            // remove it.
            Log.Written += Write;
            Hear(SwarmController.OnSlowDown, (swarm, isSlow) => _ = isSlow ? Slowed.Add(swarm) : Slowed.Remove(swarm));
        }

        protected override void Deactivated() => Log.Written -= Write;

        static void Write(LogLine line)
        {
            if (line.Level >= LogLevel.Error)
                Errors.Add(line.Text);
        }
    }
}
