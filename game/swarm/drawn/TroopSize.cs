namespace Skirmora.SwarmLogic;

/// <summary>Calculates how many of a swarm's soldiers are drawn.</summary>
static class TroopSize
{
    /// <summary>How many soldiers to draw according to the tuning record and the graphics quality.</summary>
    public static int AsTuned(int soldiers)
    {
        var tuning = Balancing.Instance;
        var level = SwarmStrength.GetSwarmStrength(soldiers);
        var share = level == 0 ? 1 : OptionController.DrawnShare;
        var atFirst = share * tuning.VisibleStartBoids[level];
        if (level > 0 && OptionController.Instance is { CurrentQuality: Enums.Quality.Low })
            atFirst = Math.Max(atFirst, tuning.MaxAdditionalVisibleBoids[0]);
        var atLast = atFirst + share * tuning.MaxAdditionalVisibleBoids[level];
        float first = level == 0 ? 0 : tuning.MaxCollectableBoids[level - 1];
        var drawn = Helpers.FXLinear(soldiers, first, tuning.MaxCollectableBoids[level], atFirst, atLast, false);
        return (int)Math.Clamp(drawn, 0, atLast);
    }

    /// <summary>
    /// How many soldiers are really drawn: no more than the swarm has or its circle can hold. A higher level never shows fewer, or half of the
    /// soldiers would vanish at low quality when a small swarm grows.
    /// </summary>
    public static int Of(int soldiers)
    {
        var level = SwarmStrength.GetSwarmStrength(soldiers);
        var most = Math.Min(soldiers, PlacesIn(TroopGround.RadiusOf(level)));
        return Math.Max(LeastOf(level), Math.Min(most, AsTuned(soldiers)));
    }

    /// <summary>The smallest number of soldiers drawn for a swarm of this strength.</summary>
    public static int LeastOf(int level) => level == 0 ? 1 : Of(Balancing.Instance.MaxCollectableBoids[level - 1]);

    /// <summary>How many soldiers can be told apart in a circle. Large swarms are seen from farther away, so their soldiers need more room.</summary>
    static int PlacesIn(float radius)
    {
        var spacing = 2 + radius / 48;
        return (int)(MathF.PI * radius * radius / (spacing * spacing));
    }
}
