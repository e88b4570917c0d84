namespace Skirmora;

/// <summary>Shows any scene, template or picture alone, by its name.</summary>
public static class Gallery
{
    const string SceneName = "Gallery";

    static readonly Color Grass = Color.Of(0x87BF50);

    /// <summary>Without the scenes that hold a screen, which are empty until the menu opens it.</summary>
    public static IEnumerable<string> SceneNames => Scenes.Names.Where(name => !name.EndsWith("_Scene", StringComparison.Ordinal));

    /// <summary>Without armies and their attacks, which only live in a room: the scene "Skirmish" shows them.</summary>
    public static IEnumerable<string> TemplateNames => Templates.Names.Where(name => !Multiplayer.SharedTemplates.Contains(name));

    /// <summary>Everything that can be shown, but only the families of pictures, because there are thousands.</summary>
    public static string List => $"""
        Scenes:    {string.Join(", ", SceneNames)}
        Templates: {string.Join(", ", TemplateNames)}
        Pictures:  {string.Join(", ", Pictures.Names.Select(FamilyOf).Distinct())}

        The first part of a picture's name shows all pictures whose names start that way: soldier/red, soldier/red/run, tree.
        """;

    /// <summary>Loads a scene that holds only the thing with this name. False if there is none.</summary>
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

    /// <summary>Figures by kind and army, everything else by its first word.</summary>
    static string FamilyOf(string picture)
    {
        var words = picture.Split('/');
        return words.Length > 3 ? $"{words[0]}/{words[1]}" : words[0];
    }
}
