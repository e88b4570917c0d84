namespace Skirmora;

/// <summary>Shows a single scene, template or picture by its name.</summary>
public static class Gallery
{
    const string SceneName = "Gallery";

    static readonly Color Grass = Color.Of(0x87BF50);

    /// <summary>The names of all scenes, except those of the menu's screens, which are empty until the menu fills them.</summary>
    public static IEnumerable<string> SceneNames => Scenes.Names.Where(name => !name.EndsWith("_Scene", StringComparison.Ordinal));

    /// <summary>The names of all templates, except armies and their attacks. These only work in a room, so the scene "Skirmish" shows them.</summary>
    public static IEnumerable<string> TemplateNames => Templates.Names.Where(name => !Multiplayer.SharedTemplates.Contains(name));

    /// <summary>A list of everything that can be shown. Pictures are listed by family, because there are thousands.</summary>
    public static string List => $"""
        Scenes:    {string.Join(", ", SceneNames)}
        Templates: {string.Join(", ", TemplateNames)}
        Pictures:  {string.Join(", ", Pictures.Names.Select(FamilyOf).Distinct())}

        The first part of a picture's name shows all pictures whose names start that way: soldier/red, soldier/red/run, tree.
        """;

    /// <summary>Shows the scene, template or pictures with this name. False if there are none.</summary>
    public static bool Show(string name)
    {
        if (Scenes.IsKnown(name))
            return Scenes.Load(name) != null;
        if (TemplateNames.Contains(name))
            Scenes.Register(SceneName, () => NetworkView.Number([Camera(30), new("effects") { Components = { new FXPool(BattleEffects.All) } }, Templates.Build(name)]));
        else if (PictureWall.Find(name) is { Count: > 0 } animations)
            Scenes.Register(SceneName, () => PictureWall.Build(name, animations).Prepend(Camera(PictureWall.ViewSize)));
        else
            return false;
        return Scenes.Load(SceneName) != null;
    }

    static SceneObject Camera(float size) =>
        new("camera") { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = size, Background = Grass } } };

    /// <summary>The first part of a picture's name, or the first two parts for figures.</summary>
    static string FamilyOf(string picture)
    {
        var words = picture.Split('/');
        return words.Length > 3 ? $"{words[0]}/{words[1]}" : words[0];
    }
}
