namespace Skirmora;

/// <summary>The card menu, the window of a card, and the choice of cards in battle, in all states.</summary>
static class CardMenuGallery
{
    static SkillCardController Cards => SkillCardController.Instance!;

    public static void Fill()
    {
        AddMenu("Card menu", () => Own(1010, 1011, 1020, 1020, 1040, 1052));
        AddMenu("Card menu: no cards", () =>
        {
            Cards.RemoveAllSkillCards();
            foreach (var card in Cards.GetCurrentSelectedSkillCards().ToArray())
                Cards.RemoveSkillFromSelection(card);
        });
        AddMenu("Card menu: a free slot", () =>
        {
            Own(1010, 1060);
            Cards.RemoveSkillFromSelection(Cards.GetCurrentSelectedSkillCards()[1]);
        });
        AddMenu("Card menu: an upgrade ends", () =>
        {
            Own(1010, 1010);
            Cards.GetSkillDataById(1010).StartSkillUpgrade();
            Scenes.Current.Add(new("cue") { Components = { new Cue(1, () => Cards.SkipUpgrade(Cards.GetSkillDataById(1010))) } });
        });
        AddPanel("Card panel", 1010, _ => { });
        AddPanel("Card panel: worn", 1051, card => card.Health = 14);
        AddPanel("Card panel: under way", 1041, card => card.StartSkillUpgrade());
        AddPanel("Card panel: three stars", 1022, card => card.Health = 55);
        AddPanel("Card panel: comes along", 1031, _ => { });
        AddPanel("Card panel: free slot", 1062, _ => Cards.RemoveSkillFromSelection(Cards.GetCurrentSelectedSkillCards()[1]));
        AddPanel("Card panel: too dear", 1050, card =>
        {
            card.Health = 30;
            CurrencyGold.RemoveGold(CurrencyGold.Gold, SinkType.None);
        });
    }

    /// <summary>Gives the player two cards, and puts them into the slots.</summary>
    public static void EquipTwo()
    {
        foreach (var id in (int[])[1031, 1040])
        {
            Cards.AddSkillCardToInventory(id, 1, refillHealth: true);
            Cards.AddSkillToSelection(Cards.GetSkillDataById(id));
        }
    }

    /// <summary>Gives the player one copy of each of these cards. Some have lost health.</summary>
    public static void Own(params ReadOnlySpan<int> ids)
    {
        foreach (var id in ids)
        {
            Cards.AddSkillCardToInventory(id, 1, refillHealth: true);
            Cards.GetSkillDataById(id).Health -= id % 7 * 10;
        }
    }

    static void AddMenu(string name, Action prepare) => ScreenGallery.Add(name, () =>
    {
        var screen = new UIUpgradeScreen();
        var cue = new Cue(ScreenGallery.SecondsUntilLoaded, () =>
        {
            EquipTwo();
            prepare();
            screen.InitScreen(GameScreen.SkillCardMenu, null);
        });
        return new Canvas { Order = 10, Children = { screen, new UiCurrencyBar() }, Components = { cue } };
    });

    static void AddPanel(string name, int id, Action<ActiveSkillData> prepare) => FeedbackGallery.Add(name, panels =>
    {
        EquipTwo();
        if (Cards.GetSkillDataById(id).Amount == 0)
            Own(id);
        prepare(Cards.GetSkillDataById(id));
        panels.OpenFeedbackScreen(FeedbackScreen.GambleOrUseSkillCard, Cards.GetSkillDataById(id));
    });
}
