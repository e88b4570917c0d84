namespace Skirmora.UI.Feedback;

/// <summary>A chest for a new player, with the first hero in it.</summary>
public sealed class UIWelcomeGift : UIFeedbackPanelBase
{
    const int FirstHero = (int)Hero.HeroIds.Vikings_Nurgrim;
    const float SecondsBeforeOpening = 0.25f, SecondsToSeeIt = 8, FramesPerSecond = 14;

    /// <summary>The scales of the chest and of the light behind it before the chest is opened. The chest then shrinks, and the light grows.</summary>
    const float LargeChest = 1.5f, FirstLight = 0.75f;

    static readonly Vector2 Floor = new(0, -150), Aside = new(190, 0);

    readonly Picture[] opening = Pictures.Frames("gift");
    readonly Image shine = new("shine") { Place = new(0, 40), Size = new(640, 640) };
    readonly Image chest = new() { IsFigure = true, Size = Vector2.Zero };
    readonly BigFigure hero = new();
    readonly Caption news = new("", 48) { Place = new(0, 240), Size = new(800, 60) };
    readonly TextButton buttonOpen = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(400, 116), Confirms = true };

    protected override Element ComposeWindow()
    {
        var window = new Panel { Size = new(1000, 720), Children = { shine, hero, chest, news, buttonOpen } };
        window.Title.Says("Panel.WelcomeGift");
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        chest.Picture = opening[0];
        (shine.LocalScale, hero.LocalScale, chest.LocalScale) = (new(FirstLight), Vector3.Zero, new(LargeChest));
        chest.Place = hero.Place = Floor;
        news.Text = "";
        buttonOpen.Caption.Text = Texts.Get("Button.Open");
        buttonOpen.OnClick = OpenGift;
        AudioLocator.GetAudio().PlaySound(SoundId.ChestPreview);
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        Cancel(Close);
        GoWindow.StopTweens();
    }

    /// <summary>Gives the player the hero, and only then starts the animation.</summary>
    public void OpenGift()
    {
        var gift = Player.Instance?.CurrentNation?.GetHeroByID(FirstHero);
        gift?.UnlockHero(wasIAB: false);
        SaveController.Instance?.Save();
        news.Text = gift == null ? "" : Texts.Get("Panel.WelcomeGift.Hero", Texts.Get(gift.NameKey));
        hero.ShowHero(gift?.Icon ?? "nurgrim");
        (news.Alpha, buttonOpen.Caption.Text, buttonOpen.OnClick) = (0, Texts.Get("Button.Continue"), Close);
        GoWindow.Sequence()
            .At(SecondsBeforeOpening, () => AudioLocator.GetAudio().PlaySound(SoundId.ChestBought))
            .At(SecondsBeforeOpening, chest.Play(opening, FramesPerSecond))
            .At(SecondsBeforeOpening + 0.3f, shine.ScaleTo(1, 0.5f).Eased(Ease.OutBack))
            .At(SecondsBeforeOpening + 0.4f, chest.MoveTo(Floor - Aside, 0.5f).Eased(Ease.OutBack))
            .At(SecondsBeforeOpening + 0.4f, chest.ScaleTo(1, 0.5f).Eased(Ease.OutQuad))
            .At(SecondsBeforeOpening + 0.4f, hero.MoveTo(Floor + Aside, 0.5f).Eased(Ease.OutBack))
            .At(SecondsBeforeOpening + 0.4f, hero.ScaleTo(1, 0.5f).Eased(Ease.OutBack))
            .At(SecondsBeforeOpening + 0.8f, news.FadeTo(1, 0.3f));
        After(SecondsToSeeIt, Close);
    }

    void Close()
    {
        ActionClose();
        CharacterDialog.Instance?.ShowTutorialDialog(251, Enums.DialogSpeaker.SoldierHappy, Enums.DialogButtons.TwoButtons);
    }
}
