namespace Skirmora.UI;

/// <summary>Soldiers on both sides of the winner, who jump for joy, each at his own pace.</summary>
sealed class CheeringArmy : Element
{
    const float Height = 46, SecondsOfLeap = 0.34f;

    /// <summary>How many times each soldier jumps: enough to last until the screen with the winner closes.</summary>
    const int Leaps = 16;

    /// <summary>The soldiers' positions on the right of the winner, from the outermost to the innermost. Those on the left mirror them.</summary>
    static readonly Vector2[] Places = [new(610, 40), new(430, 4), new(260, 34)];

    readonly BigFigure[] soldiers =
        [.. Places.SelectMany(place => (BigFigure[])[new() { Place = place * new Vector2(-1, 1) }, new(isMirrored: true) { Place = place }])];

    public CheeringArmy()
    {
        foreach (var soldier in soldiers)
            Children.Add(soldier);
    }

    public void Show(int colorId)
    {
        foreach (var soldier in soldiers)
            soldier.ShowSoldier(colorId, "happy");
    }

    /// <summary>Makes the soldiers appear one after another, and start jumping.</summary>
    public void Cheer()
    {
        foreach (var (i, soldier) in soldiers.Index())
        {
            var place = Places[i / 2] * new Vector2(i % 2 == 0 ? -1 : 1, 1);
            soldier.StopTweens();
            (soldier.Place, soldier.LocalScale) = (place, Vector3.Zero);
            soldier.ScaleTo(0.9f, 0.35f).Eased(Ease.OutBack).After(0.6f + 0.1f * (Places.Length - i / 2));
            soldier.MoveTo(place + new Vector2(0, Height), SecondsOfLeap + 0.03f * (i * 5 % 7)).Eased(Ease.OutQuad).ThereAndBack(Leaps);
        }
    }
}
