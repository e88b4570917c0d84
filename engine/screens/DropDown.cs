using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Shows one of several choices, and all of them when it is clicked.</summary>
public class DropDown : Button
{
    const float ArrowRoom = 64;

    static readonly Color Ink = Color.Of(0x2A1C20);

    readonly string look;
    ChoiceList? list;

    /// <summary>
    /// Uses the pictures of a button with this look, plus LOOK/arrow and LOOK/list. Its rows use those of a button with the look LOOK/row.
    /// </summary>
    public DropDown(string look = "choice") : base(look)
    {
        this.look = look;
        Size = new(420, 76);
        Label = new() { Anchor = Spot.Left, Place = new(20, 2), Stretch = Vector2.One, Size = new(-20 - ArrowRoom, -16), Align = Spot.Left, FontSize = 36, Color = Ink };
        Children.Add(Label);
        Children.Add(new Image(look + "/arrow") { Anchor = Spot.Right, Place = new(-16, 2) });
        Components.Add(new Closing());
    }

    /// <summary>Shows the current choice.</summary>
    public Label Label { get; }

    public IReadOnlyList<string> Choices
    {
        get;
        set
        {
            field = value;
            ShowChosen();
        }
    } = [];

    /// <summary>The index of the current choice.</summary>
    public int Chosen
    {
        get;
        set
        {
            field = value;
            ShowChosen();
        }
    }

    /// <summary>Called with the index of the choice when the player chooses another one.</summary>
    public Action<int>? OnChoose { get; set; }

    public bool IsOpen => list != null;

    public override bool KeepsFocus => IsOpen;

    /// <summary>While the list is open, it covers the drop-down, so only the list has to be in reach.</summary>
    internal override bool HearsKeys => list == null ? base.HearsKeys : KeyWays.IsInReach(list);

    public void Close()
    {
        list?.Destroy();
        list = null;
        if (Input.Focus == this)
            Input.Focus = null;
    }

    internal void Choose(int choice)
    {
        Close();
        if (choice == Chosen)
            return;
        Chosen = choice;
        Tell(OnChoose, choice);
    }

    void ShowChosen() => Label.Text = Chosen >= 0 && Chosen < Choices.Count ? Choices[Chosen] : "";

    private protected override void Click()
    {
        base.Click();
        if (IsOpen || Choices.Count == 0)
            return;
        list = new(this, look);
        GetInParents<Canvas>()!.Children.Add(list);
        list.Mark(Chosen);
        Input.Focus = this;
    }

    /// <summary>While the list is open, all keys are meant for it.</summary>
    internal override bool Take(Key key)
    {
        if (list == null)
            return base.Take(key);
        switch (key)
        {
            case Key.Up: list.Mark(list.Marked - 1); break;
            case Key.Down: list.Mark(list.Marked + 1); break;
            case Key.Home: list.Mark(0); break;
            case Key.End: list.Mark(Choices.Count - 1); break;
            case Key.Enter or Key.SmallEnter or Key.Space: Choose(list.Marked); break;
            case Key.Escape: Close(); break;
        }
        return true;
    }

    /// <summary>Closes the list when the drop-down disappears. The list would stay otherwise, because its parent is the canvas.</summary>
    sealed class Closing : Component
    {
        protected internal override void Deactivated() => ((DropDown)Object).Close();
    }
}
