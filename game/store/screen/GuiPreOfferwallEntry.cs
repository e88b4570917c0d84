namespace Skirmora.UI.Shop;

/// <summary>A task that earns rubies, with its description, reward and progress.</summary>
sealed class GuiPreOfferwallEntry : Widget, IFrame
{
    const float SecondsBetweenDots = 0.75f;

    static readonly string[] Dots = ["", ".", "..", "..."];

    readonly PreOfferwallTask task;
    readonly RubyRow row;
    readonly TextButton button = new("green") { Size = new(230, 76) };
    readonly Image processing = new("bar/back") { Size = new(230, 48) };
    readonly Image progressFillbar = new("bar/green") { Stretch = Vector2.One, Size = new(-9, -9) };
    readonly Caption processingLabel = new("", 26) { Place = new(14, 0), Size = new(180, 36), Align = Spot.Left };
    readonly Image done = new("mark/tick") { Size = new(64, 64) };

    public GuiPreOfferwallEntry(PreOfferwallTask task)
    {
        this.task = task;
        var key = $"PreOfferwall.{task.Type}";
        row = new(Pictures.Find(PictureOf(task.Type)), Texts.Get($"{key}.Title"), Texts.Get($"{key}.Description"),
            PreOfferwallController.GetRewardByType(task.Type), new() { Children = { button, processing, done } });
        button.Caption.FontSize = 36;
        button.Caption.Says(task.Type == PreOfferwallType.OfferwallFyber ? "Offerwall.Open" : "PreOfferwall.Start");
        button.OnClick = () => PreOfferwallController.Instance?.StartAction(task.Type);
        processing.Children.Add(progressFillbar);
        processing.Children.Add(processingLabel);
    }

    static string PictureOf(PreOfferwallType type) => type switch
    {
        PreOfferwallType.FacebookLike => "icon/thumbs-up",
        PreOfferwallType.FacebookConnect => "icon/key",
        PreOfferwallType.ActivatePush => "icon/bell",
        PreOfferwallType.NativeShareEverywhere => Signs.Friends,
        PreOfferwallType.OfferwallFyber => "offer/board",
        _ => "icon/envelope",
    };

    protected override Element Compose() => row;

    protected override void Activated()
    {
        Hear(PreOfferwallController.OnOfferStateChanged, HandleOnOfferStateChanged);
        Show();
    }

    void HandleOnOfferStateChanged(PreOfferwallTask changed)
    {
        if (changed == task)
            Show();
    }

    void Show()
    {
        // The task disappears from the list when the player has used up all rewards for sharing.
        IsShown = PreOfferwallController.Instance?.GetOfferList().Contains(task) == true;
        button.IsActiveSelf = task.State == PreOfferwallState.Open;
        processing.IsActiveSelf = task.State == PreOfferwallState.Pending;
        done.IsActiveSelf = task.State == PreOfferwallState.Done;
    }

    void IFrame.Frame()
    {
        if (task.State != PreOfferwallState.Pending)
            return;
        progressFillbar.Fill = task.Progress;
        processingLabel.Text = Texts.Get("PreOfferwall.Processing") + Dots[(int)(Time.Now / SecondsBetweenDots) % Dots.Length];
    }
}
