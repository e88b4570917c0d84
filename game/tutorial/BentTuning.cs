namespace Skirmora;

/// <summary>The original values of the numbers that the first battle changes.</summary>
sealed class BentTuning
{
    (int Soldiers, float Distance, bool HidesSmaller)? before;

    static Balancing Tuning => Balancing.Instance;

    /// <summary>No army grows beyond this strength level.</summary>
    public void LimitArmies(int level)
    {
        Remember();
        Tuning.MaxBoidAmount = Tuning.MaxCollectableBoids[level] - 1;
    }

    /// <summary>Makes the edge of the screen point to every enemy, even those that are easy to beat.</summary>
    public void ShowAllEnemies()
    {
        Remember();
        Tuning.HideIndicatorOfSmallerPlayers = false;
        Tuning.MaxIndiciatorDisplayDistance = before!.Value.Distance * 4;
    }

    void Remember() => before ??= (Tuning.MaxBoidAmount, Tuning.MaxIndiciatorDisplayDistance, Tuning.HideIndicatorOfSmallerPlayers);

    public void Restore()
    {
        if (before is { } old)
            (Tuning.MaxBoidAmount, Tuning.MaxIndiciatorDisplayDistance, Tuning.HideIndicatorOfSmallerPlayers) = old;
        before = null;
    }
}
