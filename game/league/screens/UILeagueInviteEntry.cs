using static Skirmora.LeagueController;

namespace Skirmora.UI;

/// <summary>The card for inviting a friend, with the gift and the state of the invitation.</summary>
sealed class UILeagueInviteEntry : Element
{
    public static readonly Vector2 EntrySize = new(166, 346);

    /// <summary>The colours of the friends' faces.</summary>
    static readonly string[] Faces = ["blue", "orange", "purple", "yellow", "cyan", "red", "brown", "pink"];

    const float CardScale = 0.7f, SecondsToTurn = 0.25f;

    readonly int slot;
    readonly CardFace card = new() { Anchor = Spot.Top, Pivot = Spot.Top, Place = new(0, -40), LocalScale = new(CardScale) };
    readonly Image sign = new() { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-26, -28), Size = new(84, 84) };
    readonly Image gift = new() { Place = new(62, -14), Size = new(76, 76) };
    readonly Label friend = Text(28, Spot.Top), state = Text(26, Spot.Bottom);
    readonly TextButton invite = new("green") { Anchor = Spot.Bottom, Size = new(EntrySize.X, 72) };
    InviteState? shown;

    public UILeagueInviteEntry(int slot, Action<int> onInvite)
    {
        (this.slot, Size) = (slot, EntrySize);
        card.Title.FontSize = 56;
        card.Front.Children.Add(gift);
        card.Front.Children.Add(sign);
        state.Place = new(0, 18);
        (invite.Caption.FontSize, invite.Caption.Size) = (32, new(-20, -30));
        invite.OnClick = () => onInvite(slot);
        foreach (var part in (Element[])[card, friend, state, invite])
            Children.Add(part);
    }

    static InkCaption Text(float size, Vector2 anchor) => new("", size) { Anchor = anchor, Size = new(EntrySize.X, 36), IsPlain = true };

    /// <param name="isNext">Whether the player can send this invitation now.</param>
    public void Show(bool isNext)
    {
        var next = GetInviteSlotState(slot);
        friend.Text = next == InviteState.Rewarded && GetGuest(slot) is not "" and var name ? name : Texts.Get("League.Invite.Friend", slot + 1);
        invite.Caption.Text = Texts.Get("Friends.Invite");
        state.Text = next switch
        {
            InviteState.Checking => Texts.Get("League.Invite.Sent"),
            InviteState.Rewarded => Texts.Get("League.Invite.Here"),
            _ => "",
        };
        (invite.IsActiveSelf, card.Glow.IsActiveSelf) = (isNext, isNext);
        if (shown != null && shown != next && next == InviteState.Rewarded)
            TurnOver();
        else if (shown != next)
            ShowFace(next);
        shown = next;
    }

    void TurnOver()
    {
        AudioLocator.GetAudio().PlaySound(SoundId.CardFlip);
        card.Tween(0, 90, SecondsToTurn, turn => card.Turn = turn).OnEnd(() =>
        {
            ShowFace(InviteState.Rewarded);
            card.Tween(-90, 0, SecondsToTurn, turn => card.Turn = turn);
        });
    }

    void ShowFace(InviteState next)
    {
        var reward = Balancing.Instance.LeagueInviteRewards[slot];
        if (next == InviteState.Rewarded)
            card.Show(Pictures.Find("card/green"), Pictures.Find($"avatar/{Faces[slot % Faces.Length]}"), Phrase.Of($"+{reward.RewardValue}"));
        else
            card.Show(SpritePool.Instance.GetCurrencyCardSprite(reward.RewardType), SpritePool.Instance.GetCurrencySprite(reward.RewardType), Phrase.Of($"{reward.RewardValue}"));
        (gift.Picture, gift.IsActiveSelf) = (SpritePool.Instance.GetCurrencySprite(reward.RewardType), next == InviteState.Rewarded);
        sign.Picture = next switch
        {
            InviteState.Checking => Pictures.Find("icon/hourglass-done"),
            InviteState.Rewarded => Pictures.Find("mark/tick"),
            _ => null,
        };
        sign.IsActiveSelf = next != InviteState.Open;
    }
}
