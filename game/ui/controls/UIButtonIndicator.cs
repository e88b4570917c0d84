namespace Skirmora.UI;

/// <summary>A badge on a button with the number of new items that the player finds by pressing it. Hidden at 0.</summary>
public class UIButtonIndicator : Widget
{
    readonly Caption textIndicator = new("", 30) { Stretch = Vector2.One, Size = new(-12, -12), Place = new(0, 3) };
    readonly Image goIndicator = new("badge/red") { Stretch = Vector2.One };
    bool isSelected;

    public static Signal OnButtonIndicatorIncreased { get; } = new();

    public int Count { get; private set; }

    protected override Element Compose()
    {
        goIndicator.IsActiveSelf = false;
        goIndicator.Children.Add(textIndicator);
        return new("indicator") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Size = new(54, 54), Children = { goIndicator } };
    }

    /// <summary>Hides the number while the button is selected, because the player can then see the new items anyway.</summary>
    public virtual void ActionOnSelect(bool select)
    {
        if (select)
            SetIndicator(0, false);
        isSelected = select;
    }

    public virtual void SetIndicator(int amount, bool increase)
    {
        if (isSelected)
            return;
        Count = amount;
        textIndicator.Text = Phrase.Of($"{amount}");
        goIndicator.IsActiveSelf = amount > 0;
        goIndicator.StopTweens();
        goIndicator.LocalScale = Vector3.One;
        goIndicator.PunchScale(0.2f, 0.25f);
        if (increase)
            OnButtonIndicatorIncreased.Raise();
    }
}
