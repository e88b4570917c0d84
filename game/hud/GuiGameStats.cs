namespace Skirmora.UI;

/// <summary>The player's statistics for the match.</summary>
public sealed class GuiGameStats : Widget
{
    readonly Tally kills = new("icon/crossed-swords", "Stats.Kills"), deaths = new("icon/headstone", "Stats.Deaths"),
        buffs = new("icon/test-tube", "Stats.Buffs"), camps = new("icon/tent", "Stats.Camps"), treasures = new("chest/open", "Stats.Treasures");

    protected override Element Compose() => new Grid
    {
        Spacing = new(16, 0),
        Children = { kills, deaths, buffs, camps, treasures },
    };

    protected override void Activated()
    {
        if (GameController.Instance is not { } match)
            return;
        kills.Count(match.Kills);
        deaths.Count(match.Deaths);
        buffs.Count(match.ConqueredBuffs);
        camps.Count(match.ConqueredCamps);
        treasures.Count(match.ConqueredTreasures);
    }
}
