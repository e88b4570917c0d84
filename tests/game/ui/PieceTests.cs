namespace Skirmora.Tests;

public sealed class PieceTests : PlayerTest
{
    readonly Canvas canvas = new() { Order = 100 };

    public PieceTests()
    {
        Start();
        Pass(5);
        Scenes.Current.Add(canvas);
    }

    [Theory]
    [InlineData(2000, "button/green/normal", 1)]
    [InlineData(2001, "button/red/normal", 0)]
    public void APriceButtonSellsOnlyWhatThePlayerCanPay(int price, string look, int bought)
    {
        var (count, flashes, opened) = (0, 0, new List<FeedbackScreen>());
        UIFeedbackController.OnFeedbackScreenChanged.Add(opened.Add);
        CurrencyGold.OnPlayerNotEnoughGold.Add(CountFlash);
        var button = new PriceButton("Button.Battle") { OnBuy = () => count++ };
        button.SetPrice(RewardType.Gold, price);
        canvas.Children.Add(button);
        Pass(0.1);
        Assert.Equal(look, ((Image)button.Element).Picture!.Name);

        Press(button);
        UIFeedbackController.OnFeedbackScreenChanged.Remove(opened.Add);
        CurrencyGold.OnPlayerNotEnoughGold.Remove(CountFlash);
        Assert.Equal(bought, count);
        Assert.Equal((1 - bought, 1 - bought), (opened.Count(screen => screen == FeedbackScreen.NotEnoughCurrency), flashes));

        void CountFlash() => flashes++;
    }

    [Fact]
    public void APriceTurnsRedWhenThePurseGetsEmpty()
    {
        var button = new PriceButton("Button.Battle");
        button.SetPrice(RewardType.Rubies, 30);
        canvas.Children.Add(button);
        CurrencyRuby.RemoveRubies(1, SinkType.Hero);
        Assert.Equal("button/red/normal", ((Image)button.Element).Picture!.Name);
        CurrencyRuby.AddRubies(1);
        Assert.Equal("button/green/normal", ((Image)button.Element).Picture!.Name);
    }

    [Fact]
    public void ATextFollowsTheLanguageUntilCodeWritesAnother()
    {
        var label = new Label().Says("Button.Ok");
        var panel = new Element { IsActiveSelf = false, Children = { label } };
        canvas.Children.Add(panel);
        label.Text = "3 ships";
        panel.IsActiveSelf = true;
        Texts.Language = "it";
        Assert.Equal("3 ships", label.Text);
        label.Says("Button.Later");
        Assert.Equal(Texts.Get("Button.Later"), label.Text);
        Texts.Language = "de";
        Assert.Equal(Texts.Get("Button.Later"), label.Text);
    }

    [Fact]
    public void ACardKeepsTheSizeItsWindowGivesIt()
    {
        var card = new CardFace { LocalScale = new(0.7f) }.Show(ActiveSkillType.Split, "Split", starCount: 1, count: 1, healthShare: 1);
        card.Turn = 90;
        Assert.Equal(new(0.7f), card.LocalScale);
    }

    [Fact]
    public void ABadgeTellsWhatIsNewUntilItsButtonIsSelected()
    {
        var rises = 0;
        void CountRise() => rises++;
        UIButtonIndicator.OnButtonIndicatorIncreased.Add(CountRise);
        var badge = new UIButtonIndicator();
        canvas.Children.Add(badge);
        Assert.False(IsSeen());
        badge.SetIndicator(2, increase: true);
        Assert.True(IsSeen());
        badge.ActionOnSelect(true);
        badge.SetIndicator(3, increase: true);
        Assert.False(IsSeen());
        badge.ActionOnSelect(false);
        badge.SetIndicator(3, increase: false);
        Assert.True(IsSeen());
        UIButtonIndicator.OnButtonIndicatorIncreased.Remove(CountRise);
        Assert.Equal(1, rises);

        bool IsSeen() => badge.Element.Children[0].IsActive;
    }

    [Fact]
    public void WindowsPopUpAndAreGoneAfterTheyHaveClosed()
    {
        var motion = new TweenPopupWindow();
        var button = new Element();
        var sliding = new TweenDialogWindow(button);
        var (popUp, slide) = (new Element { Components = { motion } }, new Element { Components = { sliding }, Children = { button } });
        canvas.Children.Add(popUp);
        canvas.Children.Add(slide);
        Pass(0.4);
        Assert.Equal((1, Vector2.Zero), (popUp.LocalScale.X, slide.Place));
        Pass(0.4);
        Assert.Equal(1, button.LocalScale.X);

        motion.ScaleDialogNoInvisibleScale();
        sliding.HideAndRemoveDialogWindow();
        Pass(0.5);
        Assert.Equal((false, true), (popUp.IsActiveSelf, slide.IsDestroyed));
        popUp.IsActiveSelf = true;
        Pass(0.5);
        Assert.Equal(1, popUp.LocalScale.X);
    }

    [Fact]
    public void TheBattlefieldIsOutOfFocusWhileThePlayerIsAskedToLeave()
    {
        var camera = new Camera();
        Scenes.Current.Add(new("camera") { Components = { camera, new BlurController(camera) } });
        UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.ExitGame);
        Pass(0.6);
        Assert.Equal(0, camera.Blur);
        UIFeedbackController.Instance.OpenFeedbackScreen(FeedbackScreen.ExitLiveGame);
        Pass(0.6);
        Assert.Equal(1, camera.Blur);
        UIFeedbackController.Instance.CloseAllFeedbackScreens();
        Assert.Equal(0, camera.Blur);
    }

    void Press(Element element)
    {
        var pixel = element.GetInParents<Canvas>()!.ToPixel(element.PointAt(Spot.Middle));
        Input.Press(pixel);
        Pass(0.1);
        Input.Release(pixel);
        Pass(0.1);
    }
}
