using System.Linq.Expressions;
using System.Reflection;
using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>
/// The hostile server. A real one stands behind it and answers every question of the game, including new ones; Utgard spoils the answers with the wildest
/// values. It finds the tuning numbers by itself, too.
/// </summary>
sealed class Utgard : IDisposable
{
    const string Tuning = "skirmora/cp/balancing.json";

    static readonly string[] Texts =
    [
        "", "-1", "1e300", "9223372036854775807", "<size=900>", "\0\r\n\t", "../../settings.json", "\U0001F600", "https://play.example/;reboot;",
        "file:///etc/passwd", new('€', 300_000), new('1', 300_000),
    ];

    static readonly long[] Numbers = [0, -1, 1, int.MaxValue, int.MinValue, long.MaxValue, long.MinValue, 1_000_000_000_000];

    static readonly string[] Dates =
        ["", "yesterday", "Thu, 01 Jan 1970 00:00:01 GMT", "Mon, 01 Jan 0001 00:00:00 GMT", "Fri, 31 Dec 9999 23:59:59 GMT", "Tue, 01 Jan 2999 00:00:00 GMT"];

    static readonly int[] Codes = [0, 200, 301, 400, 403, 409, 500, 503];

    readonly ServerBridge real = new();
    readonly Random random = new(ByHand.Read("SEED", 1));
    readonly HashSet<string> asked = [];

    /// <summary>How many letters still fit into the answer.</summary>
    int letters;

    /// <summary>Tuning numbers that make the game refuse the whole file, which is a good answer, but leaves the others untried.</summary>
    readonly HashSet<string> refused = [];

    public Utgard() => real.Start();

    public static Uri Address { get; } = new("ws://utgard.example:7777");

    /// <summary>How much of each answer is spoiled, from 0 to 1.</summary>
    public double Spite { get; set; }

    /// <summary>The names of the tuning numbers that it changes, and whether they become -1, 0 or very large.</summary>
    public (IReadOnlyList<string> Names, int Extreme) Bent { get; set; } = ([], 0);

    /// <summary>What a real server can be asked, but nobody has asked this one.</summary>
    public IEnumerable<string> Unasked => real.Paths.Where(path => !asked.Any(question => Fits(path, question)));

    public void Dispose() => real.Dispose();

    static bool Fits(string path, string question)
    {
        var (parts, words) = (path.Replace("/", " / ").Split(' ', StringSplitOptions.RemoveEmptyEntries), question.Replace("/", " / ").Split(' ', StringSplitOptions.RemoveEmptyEntries));
        return parts.Length == words.Length && parts.Zip(words).All(pair => pair.First[0] == '{' || pair.First == pair.Second);
    }

    public WebAnswer Answer(WebRequest request)
    {
        var path = new Uri(request.Url).AbsolutePath;
        asked.Add($"{request.Method} {path}");
        if (path == "/" + Tuning)
            return new(200, new JsonObject { ["data"] = BendNumbers().ToJsonString().Replace('"', '\'') }.ToJsonString());
        var honest = real.Forward(request);
        letters = request.BytesLimit / 4;
        var text = random.NextDouble() < Spite / 20 ? Pick(Texts) : Json.Parse(honest.Text, out _) is { } said ? Spoil(said)!.ToJsonString() : honest.Text;
        return new(random.NextDouble() < Spite / 5 ? Pick(Codes) : honest.Status, text)
        {
            Headers = new Dictionary<string, string> { ["date"] = random.NextDouble() < Spite ? Pick(Dates) : $"{DateTime.UtcNow:r}" },
        };
    }

    T Pick<T>(IReadOnlyList<T> among) => among[random.Next(among.Count)];

    /// <summary>The same answer with some values changed, and with lists that are far too long.</summary>
    JsonNode? Spoil(JsonNode? said)
    {
        if (said is JsonObject members)
            return new JsonObject(members.Select(member => KeyValuePair.Create(member.Key, Spoil(member.Value))));
        if (said is JsonArray list)
        {
            var copies = random.NextDouble() < Spite / 3 ? Math.Clamp(letters / list.ToJsonString().Length, 1, 3000) : 1;
            letters -= copies * list.ToJsonString().Length;
            return new JsonArray([.. Enumerable.Repeat(list, copies).SelectMany(rows => rows).Select(Spoil)]);
        }
        // A saved game is JSON inside a text.
        if (Json.Parse(said.AsText(), out _) is JsonObject record)
            return Spoil(record)!.ToJsonString();
        if (random.NextDouble() >= Spite / 2)
            return said?.DeepClone();
        var text = Pick(Texts);
        return random.Next(2) == 0 || (letters -= text.Length) < 0 ? Pick(Numbers) : text;
    }

    /// <summary>The names of all tuning numbers.</summary>
    public static IReadOnlyList<string> FindNumbers() =>
        [.. from field in typeof(Balancing).GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly) select field.Name];

    /// <summary>Leaves out whatever makes the game refuse the file. False if the reason is none of the numbers.</summary>
    public bool GiveUp(string reason) => Bent.Names.FirstOrDefault(reason.StartsWith) is { } name && refused.Add(name);

    JsonObject BendNumbers()
    {
        var numbers = (JsonObject)Content.ReadJson("data/balancing.json")!;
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
        TypeCode.Boolean => random.Next(2) == 0,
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

    /// <summary>Asks every question that the game can ask its server.</summary>
    public void AskEverything()
    {
        var server = ServerCommunicationController.Instance!;
        foreach (var question in typeof(ServerCommunicationController).GetMethods(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            if (question is { IsSpecialName: false, IsPrivate: false, IsFamily: false } && question.GetParameters() is var values
                && Array.TrueForAll(values, value => value.Name is not ("method" or "path" or "user")))
                question.Invoke(server, [.. values.Select(Make)]);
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
