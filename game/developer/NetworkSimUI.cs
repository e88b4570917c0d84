using static Skirmora.UI.GuiShowDebug;

namespace Skirmora;

/// <summary>Allows developers to simulate a bad network.</summary>
public sealed class NetworkSimUI : Widget
{
    const int MostLag = 500, MostJitter = 200, MostLoss = 30;

    readonly Label textRtt = new() { Size = new(ColumnWidth, 40), FontSize = 26 };
    readonly Switch simulates = new();
    readonly Value lag, jitter, loss;

    public NetworkSimUI()
    {
        simulates.OnChange = _ => Simulate();
        (lag, jitter, loss) = (new("Lag : ", 50, MostLag, Simulate), new("Jit : ", 20, MostJitter, Simulate), new("Loss : ", 5, MostLoss, Simulate));
    }

    protected override Element Compose() => Column("BAD NETWORK", simulates, textRtt, lag, jitter, loss);

    protected override void Activated() => Every(1, () => textRtt.Text = $"Rtt:{Multiplayer.Client.Ping,4}", firstAfter: 0);

    protected override void Deactivated() => CancelAll();

    /// <summary>Applies the chosen values to both incoming and outgoing messages.</summary>
    void Simulate()
    {
        var trouble = Multiplayer.Client.Trouble;
        var share = simulates.IsOn ? 1 : 0;
        (trouble.Delay, trouble.Jitter, trouble.Loss) = (share * lag.Chosen / 1000.0, share * jitter.Chosen / 1000.0, share * loss.Chosen / 100.0);
    }

    /// <summary>A number with two buttons that change it.</summary>
    sealed class Value : Element
    {
        readonly Caption text = new("", 30) { Size = new(260, 50) };
        readonly string name;

        public Value(string name, int step, int most, Action onChange)
        {
            this.name = name;
            Size = new(ColumnWidth, 64);
            Children.Add(text);
            Children.Add(new RoundButton("blue", "mark/left") { Anchor = Spot.Left, Size = new(60, 60), OnClick = () => Change(-step) });
            Children.Add(new RoundButton("blue", "mark/right") { Anchor = Spot.Right, Size = new(60, 60), OnClick = () => Change(step) });
            Show();

            void Change(int by)
            {
                Chosen = Math.Clamp(Chosen + by, 0, most);
                Show();
                onChange();
            }
        }

        public int Chosen { get; private set; }

        void Show() => text.Text = name + Chosen;
    }
}
