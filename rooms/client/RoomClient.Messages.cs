namespace Skirmora.Rooms;

// Handles messages from the service.
public sealed partial class RoomClient
{
    // An event listener may send a request that is answered immediately. That answer is only handled after the listener has returned.
    void TakeMessages()
    {
        talk.Update();
        if (isPumping)
            return;
        isPumping = true;
        try
        {
            while (!Room.IsLoading && talk.TryTake(out var message))
                Take(message);
        }
        finally
        {
            isPumping = false;
        }
        if (place >= Place.Greeting && (talk.Ended ?? FindFault()) is { } cause)
            End(cause);
    }

    /// <summary>Why the player needs another connection, although the service may still keep this one.</summary>
    DisconnectCause? FindFault() =>
        // A server that answers, but lets nobody into its lobby or a room, is of no use.
        IsWaiting && clock() - lastHeard > Timing.Resume || place == Place.Greeting && clock() - greetedAt > Timing.Resume ? DisconnectCause.Unreachable
        // Outside of a room, there is nothing to return to.
        : talk.IsCut && place is Place.Lobby or Place.OnTheWayOut ? DisconnectCause.TimedOut
        : null;

    void Take(byte[] whole)
    {
        try
        {
            Take((ServerMessage)whole[0], new MessageReader(whole.AsSpan(1)));
        }
        catch (OffenceException offence)
        {
            Log($"Dropped. {offence.Message}");
        }
        catch (Exception fault) when (Failed != null)
        {
            Failed(fault);
        }
    }

    void Take(ServerMessage kind, MessageReader message)
    {
        switch (kind)
        {
            case ServerMessage.Rooms:
                TakeRooms(message);
                break;
            case ServerMessage.Friends:
                TakeFriends(message);
                break;
            case ServerMessage.News:
                NewsCame?.Invoke(new(message.Name(), message.Name(), message.Name()));
                break;
            case ServerMessage.Entered when place == Place.Lobby:
                var map = Room.Read(message);
                (place, isRoomOwed) = (Place.Room, false);
                Room.Enter(map);
                break;
            case ServerMessage.EnterFailed when place == Place.Lobby:
                Room.Refuse();
                EnterFailed?.Invoke((EnterFailure)message.Byte());
                break;
            case ServerMessage.SentOn when place == Place.Lobby:
                place = Place.SentOn;
                talk.MoveTo(message.Name());
                break;
            case var _ when place == Place.Room:
                Room.Receive(kind, message);
                break;
        }
    }

    // The whole list is sent whenever the player enters the lobby. It may come twice if the player cancels while being moved to another server.
    void TakeRooms(MessageReader message)
    {
        var isWhole = message.Bool();
        if (isWhole)
            rooms.Clear();
        for (var count = message.Number(); count > 0; count--)
        {
            var listing = RoomListing.Read(ref message);
            if (listing.MaxPlayers == 0)
                rooms.Remove(listing.Name);
            else if (rooms.Count < Limits.Rooms)
                rooms[listing.Name] = listing;
        }
        if (isWhole && place != Place.Lobby)
            EnterLobby();
        RoomsChanged?.Invoke();
    }

    void EnterLobby()
    {
        var cameFrom = place;
        place = Place.Lobby;
        LocalPlayer.UserId = talk.UserId;
        if (cameFrom == Place.SentOn)
        {
            Room.AskAgain();
            return;
        }
        // Listeners to what follows may send requests to the server at once.
        if (!IsOffline)
        {
            if (!isRoomOwed)
                lastHeard = clock();
            TellLine();
        }
        if (cameFrom == Place.Greeting)
            Connected?.Invoke();
        LobbyEntered?.Invoke();
    }

    void TakeFriends(MessageReader message)
    {
        // Showing an answer takes a while, and a hostile server could send thousands that nobody has asked for.
        if (questions == 0)
            return;
        questions--;
        var friends = new Friend[Math.Min(message.Number(), Limits.Friends)];
        for (var i = 0; i < friends.Length; i++)
            friends[i] = new Friend(message.Name(), message.Bool(), message.Name());
        FriendsFound?.Invoke(friends);
    }
}
