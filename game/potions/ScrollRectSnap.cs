namespace Skirmora.UI;

/// <summary>
/// An endless row of the player's potions that can be dragged. The army drinks the one in the middle after its respawn. At first, none is selected.
/// </summary>
public sealed class ScrollRectSnap : Widget, IFrame
{
    const float Spacing = 122, SnapSpeed = 10;

    /// <summary>The minimum number of slots in the row. If the player has fewer kinds of potions, some slots stay empty.</summary>
    const int FewestPlaces = 7;

    readonly Button content = new() { HasOwnSound = true, Place = new(0, 13), Size = new(600, 124), Color = Color.Clear, Clips = true };
    readonly Caption textPotionTitle = new("", 34) { Anchor = Spot.Top, Place = new(0, -12), Size = new(560, 44) };
    readonly Label textPotionDescription = new() { Anchor = Spot.Bottom, Place = new(0, 18), Size = new(590, 52), FontSize = 26, Wraps = true };
    readonly List<GuiPotionButton> buttons = [];

    /// <summary>The potions on the buttons.</summary>
    IReadOnlyList<BuffController.PotionInventoryInfo> offered = [];

    /// <summary>The index of the slot in the middle, and of the slot that the row is moving to. Fractional between two slots.</summary>
    float scroll, goal;

    GuiPotionButton? selected;

    /// <summary>The positions of the pointer and the row when dragging began, in slots; null while the row isn't being dragged.</summary>
    (float Finger, float Scroll)? drag;

    /// <summary>Raised when a potion reaches the middle.</summary>
    public static Signal OnPotionSelect { get; } = new();

    protected override Element Compose()
    {
        content.OnPress = StartDrag;
        content.OnRelease = EndDrag;
        return new Image("panel/night")
        {
            Size = new(640, 252),
            Children =
            {
                new Image("card/glow") { Place = content.Place, Size = new(146, 146) }, textPotionTitle, content, textPotionDescription,
            },
        };
    }

    /// <summary>Shows the player's potions, or hides the row if there are none.</summary>
    public void Init()
    {
        var held = BuffController.Instance?.GetPlayerPotionInventoryList() ?? [];
        IsShown = held.Count > 0;
        if (buttons.Count == 0 || !held.SequenceEqual(offered))
            Offer(held);
        (scroll, goal, drag) = (0, 0, null);
        Select(buttons[0]);
        ShowPlaces();
    }

    void Offer(IReadOnlyList<BuffController.PotionInventoryInfo> held)
    {
        offered = held;
        foreach (var old in buttons)
            old.Destroy();
        buttons.Clear();
        buttons.Add(new(null));
        foreach (var potion in held)
            buttons.Add(new(potion));
        // The row wraps around. Put the empty slots opposite the "no potion" option, so that it has potions on both sides.
        var free = Enumerable.Range(0, Math.Max(0, FewestPlaces - buttons.Count)).Select(static _ => new GuiPotionButton(null, isFree: true));
        buttons.InsertRange((buttons.Count + 2) / 2, free);
        buttons.ForEach(content.Children.Add);
    }

    float PlaceOfFinger => Input.PointedPixel is { } pixel ? content.GetInParents<Canvas>()!.ToPoint(pixel).X / Spacing : 0;

    void StartDrag() => drag = (PlaceOfFinger, scroll);

    void EndDrag()
    {
        if (drag is not { } start)
            return;
        drag = null;
        var isTap = MathF.Abs(PlaceOfFinger - start.Finger) * Spacing * content.GetInParents<Canvas>()!.PixelsPerUnit <= Pointer.Tremble;
        var middle = content.PointAt(Spot.Middle).X / Spacing;
        var place = (int)MathF.Round(isTap ? scroll + PlaceOfFinger - middle : scroll);
        // If the row would stop at an empty slot, it moves on to the next potion in the same direction.
        while (buttons[Wrap(place)].IsFree)
            place += place > start.Scroll ? 1 : -1;
        ButtonSelected(place);
    }

    /// <summary>Moves a slot to the middle.</summary>
    void ButtonSelected(int index) => goal = index;

    void IFrame.Frame()
    {
        if (buttons.Count == 0)
            return;
        if (drag is { } start)
            scroll = start.Scroll + start.Finger - PlaceOfFinger;
        else
            scroll = float.Lerp(scroll, goal, Math.Min(1, Time.Delta * SnapSpeed));
        ShowPlaces();
        var middle = buttons[Wrap((int)MathF.Round(scroll))];
        if (middle.PotionId != selected?.PotionId)
            Select(middle);
    }

    int Wrap(int index) => (index % buttons.Count + buttons.Count) % buttons.Count;

    /// <summary>Places the buttons. Those that leave the row on one side return on the other.</summary>
    void ShowPlaces()
    {
        for (var i = 0; i < buttons.Count; i++)
        {
            var place = i - scroll;
            place -= MathF.Round(place / buttons.Count) * buttons.Count;
            buttons[i].Place = new(place * Spacing, 0);
            buttons[i].LocalScale = new(1 - 0.22f * Math.Min(1, MathF.Abs(place)));
        }
    }

    void Select(GuiPotionButton button)
    {
        selected = button;
        BuffController.Instance?.SelectedBuffPotionId = button.PotionId;
        var buff = BuffController.Instance?.GetBuffByID(button.PotionId);
        textPotionTitle.Text = Phrase.Of($"{Texts.Get("PotionWheel.Choose")} {Texts.Get(buff?.Title ?? "PotionWheel.None")}");
        textPotionDescription.Text = buff?.BuffLoca(withUsageCount: false) ?? Texts.Get("PotionWheel.Lasts");
        if (buff != null)
            OnPotionSelect.Raise();
    }
}
