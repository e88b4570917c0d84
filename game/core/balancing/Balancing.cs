namespace Skirmora.SwarmLogic;

/// <summary>
/// The game's tuning values. Those in data/balancing.json replace the defaults when the object is created, and the tuning file that is fetched at the
/// start replaces both.
/// </summary>
/// <param name="dontUpdateBalancing">Whether to keep the values in data/balancing.json instead of fetching a tuning file.</param>
public sealed partial class Balancing(bool dontUpdateBalancing = false) : Component
{
    static Balancing() => App.OnRestart(() => Instance = new());

    /// <summary>The current values, which are the defaults until the game has created its own object.</summary>
    public static Balancing Instance { get; private set; } = new();

    /// <summary>How hard an arrow hits.</summary>
    public enum HitIntensity
    {
        Weak,
        Regular,
        Critical,
    }

    protected override void Created()
    {
        Instance = this;
        ReadSceneValues();
    }

    protected override void Started() => LoadBalancingData();

    [Unused] public int ConvertGoldToRubies(int goldValue) => goldValue / GoldToRubiesFactor;

    /// <summary>How many seconds a timed purchase at this price in gold takes.</summary>
    public int CalcTimeOnPrice(float goldPrice)
    {
        var price = goldPrice > GoldToTimeCurve.End ? MathF.Round(GoldToTimeCurve.End) : goldPrice;
        var minutes = (int)MathF.Round(price * GoldToTimeCurve.At(price));
        return Math.Max(1, minutes) * 60;
    }

    /// <summary>How many rubies it costs to skip this many remaining seconds.</summary>
    [Unused]
    public int CalcSkipPrice(float seconds)
    {
        const int leastPrice = 5;
        var minutes = Math.Min(seconds / 60, TimeToSkipCurve.End);
        return Math.Max(leastPrice, (int)MathF.Round(minutes * TimeToSkipCurve.At(minutes)));
    }

    /// <summary>The index of a task in the list of tasks that pay free rubies; -1 if it isn't offered.</summary>
    public int GetPreOfferwallTaskIndex(PreOfferwallType task) => PreOfferwallAvailableTasks.IndexOf(task);

    public float GetSwarmDamage(int swarmStrength) => SwarmDamage0[swarmStrength];

    public LeagueTeam? GetLeagueTeamById(int teamId) => LeagueTeams.Find(team => team.TeamId == teamId);

    public string GetInviteLandingPage() => DebugController.IsDebugBuild ? DevInviteLandingPageUrl : InviteLandingPageUrl;

    [Unused] public string GetInfluencerLandingPage() => DebugController.IsDebugBuild ? DevInfluencerLandingPageUrl : InfluencerLandingPageUrl;
}
