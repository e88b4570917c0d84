namespace Skirmora.UI;

/// <summary>The button that leads from one of the menu's other screens into the next battle.</summary>
sealed class BattleButton : TextButton
{
    public BattleButton() : base("green")
    {
        // The main screen has the player's cards where this button then appears, and a slow double click on them mustn't start a battle.
        (Confirms, Cost) = (true, Cost.Time);
        Caption.Says("Button.Battle");
        OnClick = static () => MainUIController.Instance?.CheckAndStartBattle();
    }
}
