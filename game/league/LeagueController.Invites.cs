using System.Text.Json.Nodes;

namespace Skirmora;

// The cards for inviting friends.
public sealed partial class LeagueController
{
    public enum InviteState
    {
        Open,

        /// <summary>Sent, but not accepted yet.</summary>
        Checking,
        Rewarded,
    }

    /// <summary>The card of one invitation.</summary>
    public sealed class InviteStateData(int id, InviteState state, DateTime timeStamp)
    {
        public int Id => id;
        public InviteState State { get; private set; } = state;

        /// <summary>When the state last changed, in the server's time.</summary>
        public DateTime TimeStamp { get; private set; } = timeStamp;

        public void SetState(InviteState next)
        {
            if (next != State)
                (State, TimeStamp) = (next, Now);
        }

        /// <summary>Lets the player send the invitation again if nobody has accepted it for a while.</summary>
        public void ApplyTimeout()
        {
            if (State == InviteState.Checking && TimeStamp.AddMinutes(Tuning.LeagueInviteCardCheckingLockedInMinutes) < Now)
                State = InviteState.Open;
        }

        public JsonObject ToJson() => new() { ["Id"] = Id, ["State"] = (int)State, ["TimeStamp"] = Helpers.UnixTimestampFromDateTime(TimeStamp) };

        /// <summary>Reads a card; null if it isn't valid.</summary>
        public static InviteStateData? Read(JsonNode? json) =>
            (json.Int("Id", -1), json.Int("State", -1), json.Int("TimeStamp", -1)) is var (id, state, time) && id >= 0 && Enum.IsDefined((InviteState)state) && time >= 0
                ? new(id, (InviteState)state, Helpers.TimeFromUnixTimestamp(time))
                : null;
    }

    static readonly List<string> Guests = [];

    /// <summary>Raised when the state of a card may have changed.</summary>
    public static Signal OnInvitesChanged { get; } = new();

    /// <summary>1 if there is news that the player hasn't opened yet, otherwise 0.</summary>
    public static int GetNewsBadgeCount() => own.LastSeenNewsId < Tuning.LeagueNewsId ? 1 : 0;

    public static void SetUserViewedLatestNews() => own.LastSeenNewsId = Tuning.LeagueNewsId;

    public static InviteState GetInviteSlotState(int index)
    {
        if (!own.Cards.TryGetValue(index, out var card))
            own.Cards.Add(index, card = new(index, InviteState.Open, Now));
        card.ApplyTimeout();
        return card.State;
    }

    public static void SetInviteSlotState(InviteState state, int slotID)
    {
        _ = GetInviteSlotState(slotID);
        own.Cards[slotID].SetState(state);
        OnInvitesChanged.Raise();
    }

    public static int GetRewardedLeagueInvites() => own.Cards.Values.Count(card => card.State == InviteState.Rewarded);

    /// <summary>The gifts that the player can still get for inviting friends.</summary>
    public static IEnumerable<Reward> GetOpenInviteRewards() => Tuning.LeagueInviteRewards.Skip(GetRewardedLeagueInvites());

    /// <summary>Whether the player can still get a gift for inviting a friend to this server.</summary>
    public static bool AreInvitesRewarded => IsAvailable && GetOpenInviteRewards().Any();

    /// <summary>Marks the next card as rewarded, because somebody has accepted an invitation.</summary>
    public static void IncreaseRewardedLeagueInvites()
    {
        for (var slot = 0; slot < Tuning.LeagueInviteRewards.Count; slot++)
            if (GetInviteSlotState(slot) != InviteState.Rewarded)
            {
                SetInviteSlotState(InviteState.Rewarded, slot);
                return;
            }
    }

    /// <summary>The name of the friend who accepted the invitation on this card; empty until the server has sent it.</summary>
    public static string GetGuest(int slot) => Guests.ElementAtOrDefault(slot) ?? "";

    /// <summary>
    /// Updates the list of friends who have accepted the player's invitations. Each server has its own list, so the new list can be shorter than the
    /// old one.
    /// </summary>
    public static void ParseGuests(JsonObject? data)
    {
        if (data.List("guests") is not { } guests)
            return;
        Guests.Clear();
        Guests.AddRange(guests.Take(Tuning.LeagueInviteRewards.Count).Select(name => Cut.Name(name.AsText())));
        if (GetRewardedLeagueInvites() > Guests.Count)
            own.Cards.Clear();
        while (GetRewardedLeagueInvites() < Guests.Count)
            IncreaseRewardedLeagueInvites();
        OnInvitesChanged.Raise();
    }
}
