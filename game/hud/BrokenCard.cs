namespace Skirmora.UI;

/// <summary>The two halves of a broken card, which fall out of its slot.</summary>
sealed class BrokenCard : Element
{
    const float FallTime = 0.9f;

    public BrokenCard(ActiveSkillData card)
    {
        Size = new(150, 150);
        Children.Add(Half(card, FillWay.ToRight, -1));
        Children.Add(Half(card, FillWay.ToLeft, 1));
        this.Tween(1, 0, FallTime, alpha => Alpha = alpha).Eased(Ease.InQuad).OnEnd(() => Destroy());
    }

    static Image Half(ActiveSkillData card, FillWay way, int side)
    {
        var half = new Image(card.Kind.Face) { Stretch = Vector2.One, Fill = 0.5f, FillWay = way };
        half.Children.Add(new Image(card.Kind.Sign) { Size = new(92, 92), Fill = 0.5f, FillWay = way });
        half.MoveTo(new Vector2(side * 70, -50), FallTime).Eased(Ease.OutQuad);
        half.TurnTo(side * 40, FallTime);
        return half;
    }
}
