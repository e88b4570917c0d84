using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Shows desktop notifications while the game is in the background.</summary>
public sealed class LocalNotificationController : Component
{
    const string RecordKey = "LocalNotifications";

    /// <summary>The maximum number of messages in one notification.</summary>
    const int MostLines = 4;

    readonly List<Reminder> reminders = [];
    readonly List<string> told = [];

    /// <summary>The friend who sent the last invitation.</summary>
    string inviter = "";

    public static LocalNotificationController? Instance { get => field.OrNone(); private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Load);
        Hear(TimeController.OnTickAction, TellDue);
        Hear(Desk.OnCameToFront, Hide);
        Hear(Multiplayer.OnNewsCame, HandleOnNewsCame);
        Hear(UpgradeController.OnUpgradeFinished, (_, id) =>
            Tell(Texts.Get("Push.Forge", Texts.Get(UpgradeController.Instance?.GetUpgradeByID(id)?.Title ?? ""))));
        Hear(HeroSkillController.OnHeroSkillUpgradeFinished, (hero, skill) =>
            Tell(Texts.Get("Push.Hero", Helpers.GetLocalizedHeroName(hero), Texts.Get($"HeroSkill.{skill}"))));
        Hear(SkillCardController.OnUpgradeFinished, (card, _) => Tell(Texts.Get("Push.SkillCard", card.Title)));
    }

    void HandleOnNewsCame(News news)
    {
        if (news.Kind == News.Invitation)
        {
            inviter = Helpers.GetPlayerNameWithoutId(news.From);
            this.AnswerSoon(TellInvitation);
        }
        else if (news.Kind == News.Gift)
            this.AnswerSoon(TellGift);
    }

    void TellInvitation() => Tell(Texts.Get("Push.Invitation", inviter));

    void TellGift() => Tell(Texts.Get("Push.Gift"));

    /// <summary>
    /// Shows a message at once, unless the game is in the foreground. A message is one short sentence that says what has happened and what to do.
    /// </summary>
    public void Tell(string message)
    {
        if (Desk.IsInFront || TutorialController.IsInTutorial || OptionController.Instance is { IsNotificationActivate: false })
            return;
        told.Remove(message);
        told.Add(message);
        if (told.Count > MostLines)
            told.RemoveAt(0);
        Desk.Notify(string.Join('\n', told));
    }

    void Hide()
    {
        if (told.Count == 0)
            return;
        told.Clear();
        Desk.Notify("");
    }

    /// <summary>Schedules a message. It survives a restart, but is dropped if the program isn't running when it is due.</summary>
    /// <param name="message">The text key of the message, because the language may change before it is shown.</param>
    /// <param name="name">A name to insert into the text.</param>
    /// <returns>The id for cancelling it.</returns>
    public int SetLocalNotification(string message, int secondsFromNow, string name = "")
    {
        var id = reminders.Select(reminder => reminder.Id).DefaultIfEmpty().Max() + 1;
        reminders.Add(new(id, Time.Utc.AddSeconds(secondsFromNow), message, name));
        Store();
        return id;
    }

    public void DeleteNotificationByID(int id)
    {
        if (reminders.RemoveAll(reminder => reminder.Id == id) > 0)
            Store();
    }

    void TellDue()
    {
        var isAnyDue = false;
        foreach (var reminder in reminders)
            if (reminder.Time <= Time.Utc)
            {
                isAnyDue = true;
                Tell(Texts.Get(reminder.Message, reminder.Name));
            }
        if (isAnyDue)
            DropDue();
    }

    void DropDue()
    {
        reminders.RemoveAll(static reminder => reminder.Time <= Time.Utc);
        Store();
    }

    void Store() => Settings.SetText(RecordKey, Json.Write(new JsonArray([.. reminders.Select(reminder => new JsonObject
    {
        ["id"] = reminder.Id,
        ["time"] = reminder.Time.Ticks,
        ["message"] = reminder.Message,
        ["name"] = reminder.Name,
    })])));

    void Load()
    {
        reminders.Clear();
        foreach (var row in Json.Parse(Settings.Text(RecordKey), out _) as JsonArray ?? [])
            reminders.Add(new(row.Int("id"), new(Math.Clamp(row.Long("time"), 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc), row.Text("message"), row.Text("name")));
        DropDue();
    }

    sealed record Reminder(int Id, DateTime Time, string Message, string Name);
}
