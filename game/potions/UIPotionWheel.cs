namespace Skirmora.UI;

/// <summary>The player's potions in a circle on top of the running battle. The army drinks the one that the player presses.</summary>
public sealed class UIPotionWheel : Widget, IFrame
{
    const float FadeTime = 0.25f, Darkness = 0.5f, Solidity = 0.85f;

    const float Width = 370;

    /// <summary>
    /// The minimum radius of the circle, and the minimum distance between two potions. Many form an oval, because their names are wide.
    /// </summary>
    static readonly Vector2 Radius = new(300, 285), Room = new(212, 170);

    /// <summary>The potions that are always shown, so that the player sees what can be bought.</summary>
    static readonly BuffEffectType[] Known =
        [BuffEffectType.Attack, BuffEffectType.Defense, BuffEffectType.Speed, BuffEffectType.RangeAttack, BuffEffectType.CoolDown];

    readonly Button darkBackground = new() { Stretch = Vector2.One, Color = Color.Black.WithAlpha(0) };
    readonly Element potionWheel = new() { Place = new(0, -45) };
    readonly Image middle = new("panel/night") { Place = new(0, 30), Size = new(Width, 70) };
    readonly Caption hint = new("", 34) { Stretch = Vector2.One, Size = new(-30, -16), Wraps = true };
    readonly Grid changes = new() { Columns = 1, Stretch = Vector2.One };

    /// <summary>Below the panel in the middle, warns that a new potion ends the last one.</summary>
    readonly Caption warning = new("", 24) { Anchor = Spot.Bottom, Pivot = Spot.Top, Place = new(0, -6), Size = new(380, 60), Wraps = true };
    readonly List<UIPotionWheelItem> potionWheelItems = [];
    int shownPotion;

    public bool IsOpen { get; private set; }

    protected override Element Compose()
    {
        darkBackground.OnClick = ActionOnCloseButtonTapped;
        darkBackground.IsActiveSelf = potionWheel.IsActiveSelf = false;
        middle.Children.Add(hint);
        middle.Children.Add(changes);
        middle.Children.Add(warning.Says("PotionWheel.Lasts"));
        // Signs of the battle make room for the words.
        middle.Components.Add(new BattleSign(SignRank.Panel));
        potionWheel.Children.Add(middle);
        return new("potion wheel") { Stretch = Vector2.One, Children = { darkBackground, potionWheel } };
    }

    protected override void Created()
    {
        HearWhenOn(MainUIController.OnPotionWheelVisibilityChanged, HandleOnPotionWheelVisibilityChanged);
        HearWhenOn(LeaderboardController.OnRoundFinished, _ => Hide());
    }

    protected override void Activated() => darkBackground.IsActiveSelf = potionWheel.IsActiveSelf = IsOpen = false;

    void HandleOnPotionWheelVisibilityChanged(bool visible)
    {
        if (visible)
            Init();
        else if (IsOpen)
            Hide();
    }

    void Init()
    {
        IsOpen = darkBackground.IsActiveSelf = potionWheel.IsActiveSelf = true;
        darkBackground.StopTweens();
        darkBackground.TintTo(Color.Black.WithAlpha(Darkness), FadeTime);
        middle.StopTweens();
        middle.Alpha = Solidity;
        foreach (var old in potionWheelItems)
            old.Object.Destroy();
        potionWheelItems.Clear();
        var held = BuffController.Instance?.GetPlayerPotionInventoryList() ?? [];
        BuffEffectType[] types = [.. Known.Union(held.Select(potion => potion.Type))];
        var radius = Vector2.Max(Radius, Room * types.Length / MathF.Tau);
        for (var i = 0; i < types.Length; i++)
        {
            var (x, y) = MathF.SinCos(i * MathF.Tau / types.Length);
            potionWheelItems.Add(new(types[i], new Vector2(x, y) * radius));
            potionWheel.Children.Add(potionWheelItems[i]);
        }
        shownPotion = -1;
        ShowChanges();
    }

    void Hide()
    {
        IsOpen = false;
        potionWheelItems.ForEach(static item => item.Hide());
        middle.FadeTo(0, FadeTime);
        darkBackground.StopTweens();
        darkBackground.TintTo(Color.Black.WithAlpha(0), FadeTime).OnEnd(() => darkBackground.IsActiveSelf = potionWheel.IsActiveSelf = false);
    }

    /// <summary>Shows the effects of the army's current potion in the middle, or a hint if there are none.</summary>
    void ShowChanges()
    {
        var potion = SwarmGroupController.Instance?.ActiveBuffId ?? 0;
        if (shownPotion == potion)
            return;
        shownPotion = potion;
        foreach (var old in changes.Children.ToArray())
            old.Destroy();
        var buff = BuffController.Instance?.GetBuffByID(potion);
        foreach (var (type, change) in buff == null ? [] : SwarmGroupController.Instance!.GetPotionChanges())
            changes.Children.Add(GuiBuffEntry.Of(type, change));
        hint.IsActiveSelf = changes.Children.Count == 0;
        middle.Size = new(Width, Math.Max(90, 24 + 46 * changes.Children.Count));
        hint.Text = Texts.Get(
            buff is { Effect.PowerUp: PowerUp.PowerUpType.None } ? buff.Title
            : BuffController.Instance?.GetPlayerPotionInventoryList() is { Count: > 0 } ? "PotionWheel.Title"
            : "PotionWheel.Empty");
    }

    void IFrame.Frame()
    {
        if (!IsOpen)
            return;
        if (PowerUpManager.Instance is { AreAllowed: false })
            ActionOnCloseButtonTapped();
        ShowChanges();
        potionWheelItems.ForEach(static item => item.ShowState());
    }

    static void ActionOnCloseButtonTapped() => MainUIController.Instance?.HidePotionWheel();
}
