namespace Skirmora;

/// <summary>Changes some tuning values for the first battle, and restores them afterwards.</summary>
sealed class BentTuning
{
    (int Soldiers, float Distance, bool HidesSmaller, int StrengthAmongTrees)? before;

    static Balancing Tuning => Balancing.Instance;

    /// <summary>Limits all armies to this strength level.</summary>
    public void LimitArmies(int level)
    {
        Remember();
        Tuning.MaxBoidAmount = Tuning.MaxCollectableBoids[level] - 1;
    }

    /// <summary>Shows arrows at the edge of the screen for all enemies, including distant and weaker ones. Trees don't hide any.</summary>
    public void ShowAllEnemies()
    {
        Remember();
        Tuning.HideIndicatorOfSmallerPlayers = false;
        Tuning.MaxIndiciatorDisplayDistance = before!.Value.Distance * 4;
        Tuning.MaxSwarmStrengthToHideInForest = -1;
    }

    void Remember() => before ??=
        (Tuning.MaxBoidAmount, Tuning.MaxIndiciatorDisplayDistance, Tuning.HideIndicatorOfSmallerPlayers, Tuning.MaxSwarmStrengthToHideInForest);

    public void Restore()
    {
        if (before is { } old)
            (Tuning.MaxBoidAmount, Tuning.MaxIndiciatorDisplayDistance, Tuning.HideIndicatorOfSmallerPlayers, Tuning.MaxSwarmStrengthToHideInForest) = old;
        before = null;
    }
}
