namespace Skirmora.UI;

/// <summary>A row of dots that light up in turn, one per second, to show that something is in progress.</summary>
public sealed class UIWaitingPointProgress : Grid
{
    static readonly Color Dark = Color.Of(0x8A8A90);

    public UIWaitingPointProgress(int count = 4)
    {
        Spacing = new(10, 0);
        for (var i = 0; i < count; i++)
            Children.Add(new Image("dot") { Size = new(32, 32) });
    }

    public override void Arrange()
    {
        base.Arrange();
        var lit = (int)(Time.Real % Children.Count);
        for (var i = 0; i < Children.Count; i++)
            ((Image)Children[i]).Color = i == lit ? Color.White : Dark;
    }
}
