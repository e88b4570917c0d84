using System.Linq.Expressions;
using System.Reflection;
using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>
/// The hostile server. A real one stands behind it and answers every question of the game, including new ones; Utgard spoils the answers with the
/// wildest values. It finds the tuning numbers by itself, too.
/// </summary>
sealed class Utgard : IDisposable
{
    const string Tuning = "skirmora/cp/balancing.json";

    /// <summary>The values that it gives each part of an answer.</summary>
    static readonly JsonNode[] Wild =
    [
        new string('€', 300_000), int.MaxValue, -1, "", "<size=900>\0\r\n", "https://play.example/;reboot;", "\U0001F600", long.MinValue, "1e300", 0, "../../settings.json",
    ];

    /// <summary>Among others, each year from 1970 to 2099.</summary>
    static readonly string[] Dates =
    [
        "", "yesterday", "Mon, 01 Jan 0001 00:00:00 GMT", "Fri, 31 Dec 9999 23:59:59 GMT",
        .. Enumerable.Range(1970, 130).Shuffle().Select(year => new DateTime(year, 6, 1).ToString("r")),
    ];

    static readonly int[] Codes = [0, 200, 301, 400, 409, 500, 503];

    readonly ServerBridge real = new();

    /// <summary>How often each question was asked.</summary>
    readonly Dictionary<string, int> asked = [];

    /// <summary>Tuning numbers that make the game refuse the whole file, which is a good answer, but leaves the others untried.</summary>
    readonly HashSet<string> refused = [];

    public Utgard()
    {
        File.WriteAllText(Path.Combine(real.Folder, "messages.json"), """
            [
              { "id": "1", "text": { "en": "Come in!" }, "data": { "GiftGold": "5", "OpenGameScreen": "Stats" } },
              { "id": "2", "text": { "en": "Sit down!" }, "data": { "GiftRubies": "5" } }, { "id": "3", "text": { "en": "Drink!" } }
            ]
            """);
        File.WriteAllText(Path.Combine(real.Folder, "offers.json"), """[{ "id": "1", "title": { "en": "A page" }, "address": "https://utgard.example", "rubies": 5 }]""");
        real.Start();
    }

    public static Uri Address { get; } = new("ws://utgard.example:7777");

    /// <summary>The names of the tuning numbers that it changes, and whether they become -1, 0 or very large.</summary>
    public (IReadOnlyList<string> Names, int Extreme) Bent { get; set; } = ([], 0);

    /// <summary>What a real server can be asked, but nobody has asked this one.</summary>
    public IEnumerable<string> Unasked => real.Paths.Where(path => !asked.Keys.Any(question => Fits(path, question)));

    public void Dispose() => real.Dispose();

    static bool Fits(string path, string question)
    {
        var (parts, words) = (path.Replace("/", " / ").Split(' ', StringSplitOptions.RemoveEmptyEntries), question.Replace("/", " / ").Split(' ', StringSplitOptions.RemoveEmptyEntries));
        return parts.Length == words.Length && parts.Zip(words).All(pair => pair.First[0] == '{' || pair.First == pair.Second);
    }

    /// <summary>
    /// Every other answer is honest, so that the game goes on asking. The others try each value in each place, one after the other.
    /// </summary>
    public WebAnswer Answer(WebRequest request)
    {
        var question = $"{request.Method} {new Uri(request.Url).AbsolutePath}";
        var turn = asked[question] = asked.GetValueOrDefault(question) + 1;
        if (question == $"GET /{Tuning}")
            return new(200, new JsonObject { ["data"] = BendNumbers().ToJsonString().Replace('"', '\'') }.ToJsonString());
        var answer = real.Forward(request);
        if (turn % 2 == 0 && Json.Parse(answer.Text, out _) is JsonObject said)
        {
            string[] places = [.. FindNames(said["data"]).Distinct(), ""];
            var (value, place) = Math.DivRem(turn / 2 - 1, places.Length);
            answer = places[place] == "" ? new(Codes[value % Codes.Length], """{ "data": {} }""") : new(200, Json.Write(Spoil(said, places[place], Wild[value % Wild.Length])!));
        }
        return answer with { Headers = new Dictionary<string, string> { ["date"] = Dates[turn % Dates.Length] } };
    }

    static IEnumerable<string> FindNames(JsonNode? said) => said switch
    {
        JsonObject members => members.SelectMany(member => FindNames(member.Value).Prepend(member.Key)),
        JsonArray list => list.SelectMany(FindNames),
        _ => [],
    };

    /// <summary>The same answer with another value in this place, or with a list there that is far too long.</summary>
    static JsonNode? Spoil(JsonNode? said, string place, JsonNode wild) => said switch
    {
        JsonObject members => new JsonObject(members.Select(member => KeyValuePair.Create(member.Key, member.Key != place ? Spoil(member.Value, place, wild)
            : member.Value is JsonArray rows ? new JsonArray([.. Enumerable.Repeat(rows, 3000).SelectMany(all => all).Select(row => row?.DeepClone())])
            : wild.DeepClone()))),
        JsonArray list => new JsonArray([.. list.Select(row => Spoil(row, place, wild))]),
        _ => said?.DeepClone(),
    };

    /// <summary>The names of all tuning numbers.</summary>
    public static IReadOnlyList<string> FindNumbers() =>
        [.. from field in typeof(Balancing).GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly) select field.Name];

    /// <summary>Leaves out whatever makes the game refuse the file. False if the reason is none of the numbers.</summary>
    public bool GiveUp(string reason) => Bent.Names.FirstOrDefault(reason.StartsWith) is { } name && refused.Add(name);

    JsonObject BendNumbers()
    {
        var numbers = (JsonObject)Content.ReadJson("data/balancing.json")!;
        (numbers["CompetitionType"], numbers["CompetitionTarget"]) = ("TotalCollectedGold", 1);
        (numbers["CompetitionStartUnixTimestamp"], numbers["CompetitionEndUnixTimestamp"]) = (1, int.MaxValue);
        foreach (var name in Bent.Names.Except(refused))
            if (Bend(typeof(Balancing).GetField(name)!.FieldType, numbers[name]) is { } bent)
                numbers[name] = bent;
        return numbers;
    }

    /// <summary>An extreme value of this type. Anything that isn't a number stays as it is.</summary>
    JsonNode? Bend(Type type, JsonNode? usual) => Type.GetTypeCode(type) switch
    {
        _ when type.IsEnum => null,
        TypeCode.Int32 or TypeCode.Single => Bent.Extreme,
        TypeCode.UInt32 => Math.Max(0, Bent.Extreme),
        TypeCode.UInt16 => Math.Clamp(Bent.Extreme, 0, ushort.MaxValue),
        TypeCode.Byte => Math.Clamp(Bent.Extreme, 0, byte.MaxValue),
        TypeCode.Boolean => Bent.Extreme != 0,
        _ when type == typeof(Reward) => new JsonObject { ["RewardType"] = "Gold", ["RewardValue"] = Bent.Extreme },
        _ when type == typeof(List<Reward>) => new JsonArray(Bend(typeof(Reward), null)),
        _ when usual is JsonArray list => new JsonArray([.. list.Select(BendLeaves)]),
        _ when usual is JsonObject => BendLeaves(usual),
        _ => null,
    };

    JsonNode? BendLeaves(JsonNode? usual) => usual switch
    {
        JsonObject members => new JsonObject(members.Select(member => KeyValuePair.Create(member.Key, BendLeaves(member.Value)))),
        JsonArray list => new JsonArray([.. list.Select(BendLeaves)]),
        JsonValue value when value.GetValueKind() == System.Text.Json.JsonValueKind.Number => Bent.Extreme,
        _ => usual?.DeepClone(),
    };

    /// <summary>Asks every question that the game can ask its server, except for lists, which the game itself has to take.</summary>
    public static void AskEverything()
    {
        var server = ServerCommunicationController.Instance!;
        foreach (var question in typeof(ServerCommunicationController).GetMethods(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            if (question is { IsSpecialName: false, IsPrivate: false, IsFamily: false } && question.GetParameters() is var values
                && Array.TrueForAll(values, value => value.Name is not ("method" or "path" or "user" or "take")))
                question.Invoke(server, [.. values.Select(Make)]);
        OneSignalController.Look();
    }

    static object Make(ParameterInfo value) => value.ParameterType switch
    {
        var type when type == typeof(string) => value.Name!.EndsWith("Name") ? "OLE" : "1000",
        var type when type.IsAssignableTo(typeof(Delegate)) => Ignore(type),
        { IsClass: true } type => type.GetConstructors()[0] is var maker ? maker.Invoke([.. maker.GetParameters().Select(Make)]) : null!,
        var type => Convert.ChangeType(1, type),
    };

    static Delegate Ignore(Type type) => Expression.Lambda(
        type, Expression.Empty(), type.GetMethod("Invoke")!.GetParameters().Select(value => Expression.Parameter(value.ParameterType))).Compile();
}
