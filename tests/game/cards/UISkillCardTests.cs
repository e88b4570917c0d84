namespace Skirmora.Tests;

public sealed class UISkillCardTests : PlayerTest
{
    readonly Canvas canvas = new() { Order = 100 };

    public UISkillCardTests()
    {
        Start();
        Pass(5);
        Scenes.Current.Add(canvas);
    }

    static SkillCardController Cards => SkillCardController.Instance!;

    CardFace Face => Seen<CardFace>(canvas)[0];

    (string Amount, Color Color, int Stars) Look() => (Face.Amount.Text, Face.Icon.Color, Seen<Image>(Face.Stars).Count);

    [Fact]
    public void ACardShowsWhatDoesNotGoIntoBattle()
    {
        var card = Cards.GetCurrentSelectedSkillCards()[0];
        var view = new UISkillCard();
        canvas.Children.Add(view);
        view.InitSkillCard(card, isInit: true);
        Assert.Equal(("0", CardFace.Spent, 0), Look());
        Assert.Equal(Color.White, Face.Amount.Color);

        Cards.AddSkillCardToInventory(card.Id, 2, refillHealth: false);
        Assert.Equal(("2", Color.White, card.Stars), Look());
        Pass(0.2);
        Assert.True(Face.Amount.Color.G > Face.Amount.Color.R, "More flashes green.");
        Cards.RemoveSkillFromSelection(card);
        Assert.Equal(("3", Color.White, card.Stars), Look());
        Cards.AddSkillToSelection(card);
        Pass(0.2);
        Assert.Equal(("2", Color.White, card.Stars), Look());
        Assert.True(Face.Amount.Color.R > Face.Amount.Color.G, "Fewer flashes red.");
        Pass(1);
        Assert.Equal(Color.White, Face.Amount.Color);

        // From a thousand on, the number is written with a separator.
        Cards.AddSkillCardToInventory(card.Id, 2000, refillHealth: false);
        Pass(1);
        Cards.AddSkillCardToInventory(card.Id, 1, refillHealth: false);
        Pass(0.2);
        Assert.True(Face.Amount.Color.G > Face.Amount.Color.R, "More flashes green.");
    }

    [Fact]
    public void ASlotShowsItsLastCardWhole()
    {
        var card = Cards.GetCurrentSelectedSkillCards()[0];
        var slot = new UISelectedSkillCard { MayRemove = true };
        canvas.Children.Add(slot);
        slot.InitSkillCard(card, isInit: true);
        Assert.Equal(Color.White, Face.Icon.Color);
        Click(Seen<RoundButton>(canvas).Single());
        Assert.False(Cards.IsSkillCardSelected(card));
        slot.InitSkillCard(Cards.GetCurrentSelectedSkillCards()[0], isInit: true);
        Assert.False(slot.IsThisSlotInUse());
        Assert.Equal(-1, slot.GetCurrentActiveSkillId());
        Assert.Empty(Seen<RoundButton>(canvas));
    }

    [Fact]
    public void ACardLiesAsItShouldWhateverInterruptsItsTurn()
    {
        var view = new UISkillCard();
        canvas.Children.Add(view);
        view.InitSkillCard(Cards.GetCurrentSelectedSkillCards()[0], isInit: true);
        view.SetState(isFold: true, isInit: false);
        Pass(0.5);
        Assert.InRange(Face.Turn, 1, 179);
        view.QuickPunchHighlightCard();
        Pass(1);
        Assert.Equal((180f, false), (Face.Turn, Face.Front.IsActive));
        view.SpinCard();
        view.SetState(isFold: false, isInit: false);
        Pass(2);
        Assert.Equal((0f, true, Vector3.One), (Face.Turn, Face.Front.IsActive, Face.LocalScale));
    }
}
