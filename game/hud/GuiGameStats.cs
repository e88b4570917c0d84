namespace Skirmora.UI;

/// <summary>The player's statistics for the match. So far, only the gallery shows them.</summary>
public sealed class GuiGameStats : Widget
{
    readonly Tally kills = new(Signs.BeatenArmy, "Stats.Kills"), deaths = new(Signs.LostArmy, "Stats.Deaths"),
        buffs = new(Signs.Shrine, "Stats.Buffs"), camps = new(Signs.Camp, "Stats.Camps"), treasures = new(Signs.Treasure, "Stats.Treasures");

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
