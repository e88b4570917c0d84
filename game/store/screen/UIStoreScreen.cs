using static Skirmora.Enums.IABCategory;

namespace Skirmora.UI.Shop;

/// <summary>The shop. Heroes have a tab of their own.</summary>
public sealed class UIStoreScreen : Widget, IScreen
{
    readonly UIStoreMenu currencyMenu = new(MakeOffers, [Goldpack], [Rubypack], [Pack], [BuffAttack, BuffDefense, BuffSpeed, BuffXp, BuffGold, BuffEnergy, InappBuff]);
    readonly UIHeroStore heroMenu = new();
    readonly UIHeroLockOverlay locked = new();
    readonly ScreenFrame frame;

    /// <summary>Whether heroes are for sale. They are priced in euros, so the store has to be open.</summary>
    readonly bool hasHeroes = IABController.Instance is { IsStoreOpen: true };

    public UIStoreScreen() => frame = hasHeroes
        ? new("Shop.Title",
            (new UITabButton(Signs.Gold, "Shop.Currency"), currencyMenu),
            (new UITabButton(Signs.Heroes, "Heroes.Title") { TabType = TabType.Hero }, new Element { Stretch = Vector2.One, Children = { heroMenu, locked } }))
        { HasLists = true }
        : new("Shop.Title", currencyMenu) { HasLists = true };

    /// <summary>Raised with the tab that was selected.</summary>
    public static Signal<GameScreen> OnStoreTabChanged { get; } = new();

    protected override Element Compose()
    {
        frame.OnTurn = Tell;
        return frame;
    }

    protected override void Activated()
    {
        Hear(MainUIController.OnRefreshScreen, (_, parameter, parameter2) => InitScreen(parameter, parameter2));
        Hear(HeroSkillController.OnHeroLockChanged, ShowLock);
        FyberController.Instance?.Refresh();
        ShowLock();
    }

    /// <summary>Shows either the heroes or a note that they are still locked.</summary>
    void ShowLock()
    {
        var isOpen = HeroSkillController.IsHeroLogicUnlocked();
        (heroMenu.IsShown, locked.IsShown) = (isOpen, !isOpen);
    }

    /// <param name="parameter">The tab to open.</param>
    /// <param name="parameter2">The category to scroll to.</param>
    public void InitScreen(object? parameter, object? parameter2)
    {
        var tab = hasHeroes && parameter is Enums.IabShopType.Heroes ? 1 : 0;
        frame.Choose(tab);
        Tell(tab);
        if (parameter2 is Enums.IABCategory category)
            currencyMenu.Show(category);
    }

    static void Tell(int tab) => OnStoreTabChanged.Raise(tab == 0 ? GameScreen.StoreCurrency : GameScreen.StoreHeroes);

    /// <summary>Creates the tiles for a hero who has just left, the offer of the day, the chests and free rubies.</summary>
    static IEnumerable<StoreTile> MakeOffers()
    {
        if (SpecialOfferController.ActiveSpecialOffer is { } offer)
            yield return new UIStoreBonusOffer(offer);
        var today = new GuiDailyOffer();
        today.InitDailyOffer(DailyOffer.Today);
        yield return today;
        foreach (var chest in (ChestOffer?[])[Balancing.Instance.ChestVideo, Balancing.Instance.ChestAd, Balancing.Instance.ChestGold, Balancing.Instance.ChestXp, Balancing.Instance.ChestPowerUp])
            if (chest != null)
                yield return new GuiChestOffer(chest);
        yield return new UIOfferwallTile();
        yield return new UIInviteTile();
        yield return new UIAppOfTheDayTile();
    }
}
