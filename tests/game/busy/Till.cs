namespace Skirmora.Tests;

/// <summary>Checks every payment: the amount must match a price that was shown on a control when the player pressed it.</summary>
sealed class Till : IDisposable
{
    /// <summary>How many prices to remember: some are only paid after the player has answered a question or watched an ad.</summary>
    const int Remembered = 6;

    readonly List<(RewardType Currency, int Amount)> read = [];
    readonly Signal<int, bool>[] purses = [CurrencyGold.OnPlayerGoldChanged, CurrencyRuby.OnPlayerRubiesChanged, CurrencyGlobe.OnPlayerGlobesChanged];
    readonly Action<int, bool>[] clerks;
    readonly int[] balances = new int[3];

    public Till()
    {
        clerks = [Watch(0, RewardType.Gold), Watch(1, RewardType.Rubies), Watch(2, RewardType.Globes)];
        for (var i = 0; i < purses.Length; i++)
            purses[i].Add(clerks[i]);
    }

    /// <summary>Payments that match no price shown; empty as long as all is well.</summary>
    public List<string> Faults { get; } = [];

    public int Payments { get; private set; }

    public void Dispose()
    {
        for (var i = 0; i < purses.Length; i++)
            purses[i].Remove(clerks[i]);
    }

    Action<int, bool> Watch(int purse, RewardType currency) => (balance, _) =>
    {
        var price = balances[purse] - balance;
        balances[purse] = balance;
        if (price <= 0)
            return;
        Payments++;
        if (!read.Remove((currency, price)))
            Faults.Add($"{price} {currency} are gone, and on what was pressed stood {string.Join(", ", read)}.");
    };

    /// <summary>Notes the player's balances after the program has started, so that loading them doesn't count as a payment.</summary>
    public void Open() => (balances[0], balances[1], balances[2]) = (CurrencyGold.Gold, CurrencyRuby.Rubies, CurrencyGlobe.Globes);

    /// <summary>Remembers the prices on a control that the player is about to press or, if it has none, all numbers in its window's texts.</summary>
    public void Read(Control control)
    {
        var prices = Eyes.FindPrices(control).ToList();
        if (prices.Count == 0 && control.GetInParents<Panel>() is { } window)
            prices = [.. Eyes.Read(window).SelectMany(Eyes.FindNumbers).Select(number => (RewardType.Gold, number))];
        foreach (var price in prices)
            read.Remove(price);
        read.AddRange(prices);
        read.RemoveRange(0, Math.Max(0, read.Count - Remembered));
    }
}
