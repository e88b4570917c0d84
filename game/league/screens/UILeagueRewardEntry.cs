namespace Skirmora.UI;

/// <summary>A small picture of a gift for inviting a friend, with its number in the list, and a tick if the player has received it.</summary>
sealed class UILeagueRewardEntry : Image
{
    public static readonly Vector2 EntrySize = new(84, 118);

    public UILeagueRewardEntry(int counter, Reward reward, bool isDone) : base(counter % 2 == 0 ? "panel/slot" : "panel/row")
    {
        Size = EntrySize;
        Children.Add(new Label($"{counter}.") { Anchor = Spot.Top, Place = new(0, -4), Size = new(70, 28), FontSize = 24, Color = Tone.Ink });
        Children.Add(new Image { Picture = SpritePool.Instance.GetCurrencySprite(reward.RewardType), Place = new(0, 2), Size = new(46, 46) });
        Children.Add(new Caption(Phrase.Of($"+{reward.RewardValue}"), 23) { Anchor = Spot.Bottom, Place = new(0, 6), Size = new(78, 32) });
        Children.Add(new Image("mark/tick") { Place = new(0, 4), Size = new(64, 64), IsActiveSelf = isDone });
    }
}
