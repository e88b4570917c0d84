/*
 * Compares the kinds of prizes in the ConquerObject.Type enum with what the game holds for them:
 * builders, pictures, places on the maps, mission goals and texts. FindLacks yields one phrase for
 * each gap, and the first test joins them all, so a single run shows the whole list of work for a
 * new kind. The second test looks the other way, from the places on the maps to the kinds.
 */
namespace Skirmora.Tests;

public sealed class ConquestTests : GameTest
{
    /// <summary>Lists what a newly added kind of prize still lacks.</summary>
    [Fact]
    public void EveryKindHasAllThatItNeeds()
    {
        // Skip(1) leaves out the enum's first value, which needs no entry.
        var lacks = Enum.GetValues<ConquerObject.Type>().Skip(1).SelectMany(type => FindLacks(type).Select(lack => $"{type} has no {lack}")).ToList();
        Assert.True(lacks.Count == 0, string.Join("\n", lacks));
    }

    static IEnumerable<string> FindLacks(ConquerObject.Type type)
    {
        if (Array.Find(Conquest.All, kind => kind.Type == type) is not { } kind)
        {
            // Without an entry there is nothing to compare, so the search ends here with this one
            // gap.
            yield return "line in Conquest.All";
            yield break;
        }
        // Either of the two builders is enough. Only what ForEachPlace builds is examined below.
        if (kind is { ForEachPlace: null, ForAllPlaces: null })
            yield return "function that builds it";
        if (kind.ForEachPlace?.Invoke() is { } thing)
        {
            if (thing.Get<ConquerObject>()?.ObjectType != type)
                yield return $"{nameof(ConquerObject)} of its type in what is built";
            if (thing.Get<NetworkView>() == null)
                yield return $"{nameof(NetworkView)} that shares it";
            if (PicturesOf(thing).Contains(Pictures.Missing))
                yield return "picture of what stands there";
        }
        // Only maps whose name starts with "Level" must have a place for each kind. A map without
        // any places is reported too, since All is true for an empty list.
        foreach (var map in MapPlan.Names.Where(name => name.StartsWith("Level") && MapPlan.Read(name).Places.All(spot => spot.Kind != kind.Place)))
            yield return $"place '{kind.Place}' in {map}";
        if (Pictures.TryFind(kind.Sign) == null)
            yield return $"picture '{kind.Sign}' for its sign";
        // A kind without a goal is complete at this point, because the remaining checks concern
        // missions.
        if (kind.Goal is not { } counted)
            yield break;
        if (SpritePool.Instance.GetMissionSprite(counted) is not { } picture || picture == Pictures.Missing)
            yield return $"picture for its goal {counted} in SpritePool";
        var goals = Content.ReadJson("data/missions.json").List("Missions")!
            .Where(goal => goal.Int("type") == (int)MissionType.MapProp && goal.Int("target") == (int)counted).ToList();
        if (goals.Count == 0)
            yield return $"goal in missions.json that counts {counted}";
        // A text counts as missing if its key reads as an empty string. Goals that share a
        // description are reported once per language.
        foreach (var language in Texts.Languages)
            foreach (var key in goals.Select(goal => goal.Text("desc")).Distinct().Where(key => Content.ReadJson($"texts/{language}.json").Text(key) == ""))
                yield return $"text '{key}' in {language}.json";
    }

    static IEnumerable<Picture?> PicturesOf(SceneObject thing)
    {
        var sprites = new List<Sprite>();
        // Hidden sprites are included, so a missing picture is found even if it would only show
        // later.
        thing.CollectInChildren(sprites, includeInactive: true);
        return sprites.Select(sprite => sprite.Picture);
    }

    /// <summary>If a map misspells the kind of a place, nothing would appear there.</summary>
    [Fact]
    public void ThereIsSomethingToWinAtEachPlaceOfTheMaps() => Assert.Empty(
        from map in MapPlan.Names
        from kind in MapPlan.Read(map).Places.Select(spot => spot.Kind).Distinct()
        where kind != BattleMap.Mine && !Array.Exists(Conquest.All, prize => prize.Place == kind)
        select $"{map}: {kind}");
}
