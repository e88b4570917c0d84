using System.Globalization;

namespace Skirmora.Tests;

public sealed class PurseTests : PlayerTest
{
    public PurseTests()
    {
        Start();
        Pass(1);
    }

    static UICurrency Gold => SceneObject.Find("Menu")!.GetInChildren<UIGold>()!;
    static string Shown(UICurrency purse) => purse.Element.GetInChildren<Label>()!.Text;

    [Fact]
    public void APurseCountsFromTheBalanceBefore()
    {
        var start = CurrencyGold.Gold;
        Assert.Equal($"{start:N0}", Shown(Gold));
        CurrencyGold.AddGold(100);
        Pass(0.25);
        Assert.InRange(int.Parse(Shown(Gold), NumberStyles.Number), start + 1, start + 99);
        CurrencyGold.RemoveGold(40, SinkType.None);
        App.Frame();
        Assert.InRange(int.Parse(Shown(Gold), NumberStyles.Number), start + 80, start + 100);
        Pass(1);
        Assert.Equal($"{start + 60:N0}", Shown(Gold));
        Assert.Equal(Color.White, Gold.Element.GetInChildren<Label>()!.Color);
    }

    [Fact]
    public void ALargeBalanceIsExact()
    {
        CurrencyGold.AddGold(int.MaxValue);
        Pass(1);
        Assert.Equal("2,147,483,647", Shown(Gold));
    }

    [Fact]
    public void WhatIsTooDearFlashesAndChangesNothing()
    {
        CurrencyGold.HasEnoughGold(int.MaxValue);
        Pass(0.2);
        Assert.NotEqual(Color.White, Gold.Element.GetInChildren<Label>()!.Color);
        Pass(0.5);
        Assert.Equal((Color.White, $"{CurrencyGold.Gold:N0}"), (Gold.Element.GetInChildren<Label>()!.Color, Shown(Gold)));
    }

    [Fact]
    public void AHiddenPurseStopsNoOtherTween()
    {
        var other = new Element();
        var purse = new UICurrency(RewardType.Gold);
        Scenes.Current.Add(new Canvas { Children = { other, purse } });
        purse.SetCurrency(5, increase: true);
        other.MoveTo(new Vector2(10, 0), 0.2f);
        purse.IsShown = false;
        Pass(0.3);
        Assert.Equal(10, other.Place.X);
    }

    [Fact]
    public void PursesFlyInAtTheStartAndStayOutOfABattle()
    {
        Assert.Equal(Vector2.Zero, Gold.Element.Place);
        MainUIController.Instance!.OpenScreen(GameScreen.Battle);
        Pass(0.1);
        Assert.Null(SceneObject.Find("Menu")!.GetInChildren<UIGold>());
        MainUIController.Instance.OpenScreen(GameScreen.MainScreen);
        Pass(0.1);
        Assert.NotNull(Gold);
    }

    [Fact]
    public void RewardsLandInTheirPurseOrFade()
    {
        var landed = new List<RewardType>();
        UIPathTween.OnPathTweenCompleted.Add(landed.Add);
        var canvas = new Canvas { Order = 60 };
        Scenes.Current.Add(canvas);
        var gold = Launch(RewardType.Gold);
        var experience = Launch(RewardType.XP);
        Pass(0.95);
        var purse = UiTweenTargetController.GetTweenTargetPosition(TweenTargetType.Gold);
        Assert.True(Vector3.Distance(purse, gold.Position) < 20);
        Pass(0.2);
        UIPathTween.OnPathTweenCompleted.Remove(landed.Add);
        Assert.Equal([RewardType.Gold], landed);
        Assert.True(gold.IsDestroyed && experience.IsDestroyed);

        Element Launch(RewardType type)
        {
            var reward = new UIPathTween();
            canvas.Children.Add(reward);
            reward.Init(type, 1, SpritePool.Instance.GetCurrencySprite(type));
            return reward;
        }
    }
}
