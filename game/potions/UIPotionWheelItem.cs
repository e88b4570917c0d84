namespace Skirmora.UI;

/// <summary>
/// One kind of potion in the wheel. Shows how many the player has, whether the army can drink one now, and whether one is already working.
/// </summary>
/// <param name="localPosition">The final position, relative to the middle of the wheel.</param>
public sealed class UIPotionWheelItem(BuffEffectType potionType, Vector2 localPosition) : Widget
{
    const float FadeTime = 0.25f, Distance = 50, Side = 132;

    readonly Button button = new() { Picture = Pictures.Find("card-ring/back"), Size = new(Side) };
    readonly Image potionImage = new() { Size = new(96, 96) };
    readonly Image frameImage = new("card-ring/1") { Stretch = Vector2.One };
    readonly Image amountImage = new("badge/blue") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-18, -18), Size = new(50, 50) };
    readonly Caption potionCounterText = new("", 30) { Stretch = Vector2.One, Size = new(-8, -8), Place = new(0, 2) };
    readonly Caption note = new("", 26) { Anchor = Spot.Bottom, Pivot = Spot.Top, Place = new(0, 12), Size = new(190, 34) };

    /// <summary>The seconds until the army can drink this potion.</summary>
    readonly Caption wait = new("", 62) { Stretch = Vector2.One };

    (int Count, bool CanUse, bool IsAtWork, int Wait)? shown;

    Vector2 HiddenPosition => localPosition * (1 + Distance / localPosition.Length());

    protected override Element Compose()
    {
        button.OnClick = ActionOnPotionTapped;
        amountImage.Children.Add(potionCounterText);
        foreach (var part in (Element[])[potionImage, frameImage, wait, amountImage, note])
            button.Children.Add(part);
        button.Components.Add(new BattleSign(SignRank.Panel));
        return button;
    }

    protected override void Activated()
    {
        potionImage.Picture = SpritePool.Instance.GetPotionSprite(potionType);
        (button.Place, button.Alpha) = (HiddenPosition, 0);
        button.MoveTo(localPosition, 0.5f).Eased(Ease.OutQuint);
        button.FadeTo(1, FadeTime);
        ShowState();
    }

    public void ShowState()
    {
        if (BuffController.Instance is not { } potions)
            return;
        var state = (potions.GetAmountOfPotions(potionType), potions.CanUse(potionType), potions.IsAtWork(potionType), BuffController.GetWait(potionType));
        if (shown == state)
            return;
        shown = state;
        var (count, canUse, isAtWork, seconds) = state;
        button.IsUsable = canUse;
        frameImage.Picture = SpritePool.Instance.GetSkillCardSlotInGameFrameSprites(isAtWork ? SpritePool.MostStars : 1);
        foreach (var image in (Image[])[button, potionImage, frameImage, amountImage])
            image.Color = canUse || isAtWork ? Color.White : CardFace.Spent;
        potionCounterText.Text = Phrase.Of($"{count}");
        wait.Text = count > 0 && !isAtWork && seconds > 0 ? Phrase.Of($"{seconds}") : "";
        note.Text = isAtWork ? Texts.Get("PotionWheel.AtWork") : Texts.Get($"Buff.{potionType}");
    }

    public void Hide()
    {
        button.IsUsable = false;
        button.StopTweens();
        button.FadeTo(0, FadeTime);
        button.MoveTo(HiddenPosition, FadeTime).Eased(Ease.InQuint);
    }

    void ActionOnPotionTapped()
    {
        BuffController.Instance?.UsePotionOfEffect(potionType);
        MainUIController.Instance?.HidePotionWheel();
    }
}
