namespace Skirmora.UI;

/// <summary>Shows one of the player's balances. It counts up or down to each new value, and flashes if the player can't afford something.</summary>
public class UICurrency : Widget
{
    const float CountTime = 0.5f, FlashTime = 0.25f, SecondsUntilGainLands = 1.6f;

    static readonly Color Gain = Color.Of(0x9BF03C), Loss = Color.Of(0xFF5A46);

    readonly Purse purse;
    Func<int> balance = static () => 0;
    int currencyTargetAmount;

    public UICurrency(RewardType currencyType)
    {
        CurrencyType = currencyType;
        purse = new(SpritePool.Instance.GetCurrencySprite(currencyType)) { OnClick = HandleOnClick };
    }

    public RewardType CurrencyType { get; }

    public Image Icon => purse.Icon;

    /// <summary>Whether pressing it opens a screen.</summary>
    protected virtual bool LeadsSomewhere => Screens.Have(GameScreen.Shop);

    Caption TextCurrency => purse.Amount;

    protected override Element Compose() => purse;

    protected override void Activated() => purse.LeadsSomewhere = LeadsSomewhere;

    protected override void Deactivated()
    {
        TextCurrency.StopTweens();
        purse.StopTweens();
    }

    void HandleOnClick()
    {
        if (TutorialController.Instance is not { IsPlayingHeroTutorial: true } && !TutorialController.IsInTutorial)
            ActionOnClick();
    }

    /// <summary>Opens the shop, or wherever else the player can get more.</summary>
    public virtual void ActionOnClick() => MainUIController.Instance?.OpenScreen(GameScreen.Shop, Enums.IabShopType.Currency);

    /// <summary>Shows one of the player's balances from now on.</summary>
    protected void Follow(Signal<int, bool> changed, Signal notEnough, Func<int> balance)
    {
        this.balance = balance;
        Hear(changed, HandleOnChanged);
        Hear(notEnough, HandleOnNotEnoughCurrency);
        Hear(SaveController.OnSaveGameLoaded, () => InitCurrency(balance()));
        InitCurrency(balance());
    }

    /// <summary>Shows the new balance. In the treasure room, a gain is shown later, when its icons have landed here.</summary>
    void HandleOnChanged(int amount, bool increase)
    {
        if (increase && MainUIController.Instance is { CurrentGameScreen: GameScreen.TreasureChamber })
            After(SecondsUntilGainLands, ShowGain);
        else
            SetCurrency(amount, increase);
    }

    void ShowGain() => SetCurrency(balance(), increase: true);

    /// <summary>Shows a balance immediately, without counting.</summary>
    public virtual void InitCurrency(int amount)
    {
        TextCurrency.StopTweens();
        (TextCurrency.Color, TextCurrency.LocalScale) = (Color.White, Vector3.One);
        SetAmount(currencyTargetAmount = amount);
    }

    /// <summary>Counts up or down to a new balance. If it is still counting to the previous one, it jumps there first.</summary>
    public virtual void SetCurrency(int amount, bool increase)
    {
        var start = currencyTargetAmount;
        InitCurrency(start);
        currencyTargetAmount = amount;
        TextCurrency.TintTo(increase ? Gain : Loss, FlashTime).ThereAndBack();
        if (increase)
            TextCurrency.Sequence()
                .Then(TextCurrency.ScaleTo(1.2f, CountTime).Eased(Ease.Linear))
                .Then(TextCurrency.ScaleTo(1, 0.1f).Eased(Ease.InBack));
        // Uses double, because a float would round large balances.
        TextCurrency.Tween(0, 1, CountTime, share => SetAmount((int)double.Lerp(start, amount, share)));
    }

    public virtual void HandleOnNotEnoughCurrency()
    {
        const float flashTime = 0.2f;
        InitCurrency(currencyTargetAmount);
        TextCurrency.TintTo(Loss, flashTime).ThereAndBack();
        TextCurrency.PunchScale(0.4f, 2 * flashTime);
    }

    void SetAmount(int amount) => TextCurrency.Text = Phrase.Of($"{amount}");
}
