namespace Skirmora.UI.Feedback;

/// <summary>Shows the player once per fight how many soldiers were won or lost. Its object is the text that appears at the fight.</summary>
public sealed class UIDamageFeedback : Component
{
    static readonly Color Won = Color.Of(0x9BF03C), Lost = Color.Of(0xFF5A46);

    /// <summary>These tags make words smaller than numbers.</summary>
    const string Small = "<size=46>", End = "</size>";

    /// <summary>How far from the fight the number of lost soldiers appears, towards the player's army.</summary>
    const float Aside = 150;

    int swarmID1, swarmID2;
    Vector2 side;
    bool playedOnce;
    Tween? fading;

    public bool IsShown => fading is { IsOver: false };

    Action ShowNumber => field ??= Rise;

    Caption Text => (Caption)Object;

    protected override void Created()
    {
        HearWhenOn(SwarmGroupController.OnSwarmReceiveDamage, HandleOnSwarmReceiveDamage);
        HearWhenOn(SwarmGroupController.OnSwarmDealDamage, HandleOnSwarmDealDamage);
    }

    protected override void Activated() => (playedOnce, Text.Alpha) = (false, 0);

    public void Init(int swarmId1, int swarmId2) => (swarmID1, swarmID2) = (swarmId1, swarmId2);

    void HandleOnSwarmDealDamage(SwarmController swarm, SwarmController otherSwarm, int damage)
    {
        if (IsDue(swarm, otherSwarm))
            Show(swarm, otherSwarm, swarm.WasFull ? TellPoints(damage) : Phrase.Of($"+{damage}"), Won);
    }

    /// <summary>The text for the points that these soldiers are worth. Shown to a full army, which wins points but no soldiers.</summary>
    static string TellPoints(int soldiers)
    {
        var points = (int)(soldiers * Balancing.Instance.ScoreToPointsFactor);
        return points > 0 ? $"{Small}{Texts.Get(points == 1 ? "Points.One" : "Points").Replace("[value]", Phrase.Of($"+{points}"))}{End}" : "";
    }

    void HandleOnSwarmReceiveDamage(SwarmController swarm, SwarmController otherSwarm, int damage)
    {
        if (IsDue(swarm, otherSwarm))
            Show(swarm, otherSwarm, Phrase.Of($"-{damage}{(swarm.WasStruckFromBehind ? TellWhy() : "")}"), Lost);
    }

    static string TellWhy() => Phrase.Of($"\n{Small}{Texts.Get("FeedbackFight.Behind")}{End}");

    /// <summary>Whether these two swarms are in this fight, and nothing has been shown for it yet.</summary>
    bool IsDue(SwarmController swarm, SwarmController otherSwarm)
    {
        var ids = (swarm.GetSwarmId(), otherSwarm.GetSwarmId());
        return !playedOnce && (ids == (swarmID1, swarmID2) || ids == (swarmID2, swarmID1))
            && SwarmsController.Instance is { ShowFightDamageFeedback: true };
    }

    void Show(SwarmController swarm, SwarmController otherSwarm, string text, Color color)
    {
        playedOnce = true;
        (Text.Text, Text.Color) = (text, color);
        var home = (swarm.GetSwarmPosition() - otherSwarm.GetSwarmPosition()).Direction();
        side = color == Lost ? Aside * Helpers.Vector3ToVector2(home) : Vector2.Zero;
        After(Boid.ImpactTime, ShowNumber);
    }

    void Rise()
    {
        const float seconds = 2;
        Text.PopUp();
        // The number appears below the fight, because both armies have labels above them.
        Text.Place = side + new Vector2(0, -170);
        Text.MoveTo(side + new Vector2(0, -100), seconds);
        fading = Text.FadeTo(0, 0.4f).After(seconds - 0.4f);
    }
}
