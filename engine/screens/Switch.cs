namespace Skirmora.Engine;

/// <summary>A control that is on or off, and changes when it is clicked.</summary>
public class Switch : Button
{
    readonly Picture on, off;

    /// <summary>A switch with the pictures LOOK/on and LOOK/off.</summary>
    public Switch(string look = "switch")
    {
        (on, off) = (Pictures.Find(look + "/on"), Pictures.Find(look + "/off"));
        Picture = off;
    }

    /// <summary>Called when the player has changed it.</summary>
    public Action<bool>? OnChange { get; set; }

    public bool IsOn
    {
        get;
        set => (field, Picture) = (value, value ? on : off);
    }

    public override bool IsUsable
    {
        get => base.IsUsable;
        set => (base.IsUsable, Color) = (value, value ? Color.White : Color.White.WithAlpha(0.5f));
    }

    private protected override void Click()
    {
        IsOn = !IsOn;
        Tell(OnChange, IsOn);
        base.Click();
    }
}
