using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Skirmora.Tests;

/// <summary>Restarts the game for each scene, as <c>--show</c> does, in a copy of the game that runs alongside the other tests.</summary>
public sealed partial class GalleryTests
{
    /// <summary>How long each scene runs: long enough for battles to begin and show what they are about.</summary>
    const double Seconds = 4;

    const string BareBattle = "Bare battle";

    /// <summary>The parts of screens that have been seen.</summary>
    static readonly HashSet<Type> Widgets = [];

    [Fact]
    public void EverySceneAndTemplateShowsSomething()
    {
        var faults = new GameCopy().Bring(FindFaults)();
        // These scenes only serve as backgrounds for others.
        string[] behind = [$"{BareBattle}: shows nothing.", "Empty: shows nothing.", "Opening: shows nothing."];
        Assert.Empty(faults.Except(behind));
        Assert.Empty(behind.Except(faults));
    }

    static IEnumerable<string> FindFaults()
    {
        var (shown, faults, seen) = ("", new ConcurrentQueue<string>(), new Dictionary<string, HashSet<string>>());
        Log.Level = LogLevel.Warning;
        Log.Written += line => faults.Enqueue($"{shown}: {line.Text}");
        Registry.Fill();
        Scenes.Register(BareBattle, Skirmish.Build);
        // The first battle begins the same way for all newcomers, and has its own tests.
        var scenes = Gallery.SceneNames.Where(name => !name.StartsWith("First battle: "));
        foreach (var name in (string[])[.. scenes, .. Gallery.TemplateNames, "soldier/red", "tree", "tree/fir/1"])
        {
            shown = name;
            seen[name] = Watch(name);
            foreach (var (width, height) in ((int, int)[])[(1280, 720), (960, 1080), (720, 1280)])
            {
                Screen.Resize(width, height);
                App.Frame();
                if (Canvas.Shown.Any(canvas => canvas.InWorld == null && IsCut(canvas, canvas)))
                    faults.Enqueue($"{name}: a window is cut on a screen of {width} × {height}.");
            }
            Screen.Resize(1280, 720);
            foreach (var text in seen[name].Where(text => name != "Developers' panel" && BareNumber.IsMatch(text)))
                faults.Enqueue($"{name}: the number in '{text}' isn't written as a {nameof(Phrase)} does.");
            // Keys contain a dot. Texts without one are the gallery's own captions, which needn't be in the text files.
            foreach (var (_, key) in Texts.Missing.Where(text => text.Key.Contains('.')))
                faults.Enqueue($"{name}: the text {key} is missing.");
            if (DoesAWindowIgnoreEnter())
                faults.Enqueue($"{name}: Enter doesn't press the green button.");
            foreach (var text in seen[name].Where(text => text.Contains('{')))
                faults.Enqueue($"{name}: a number or name is missing in '{text}'.");
        }
        foreach (var (name, things) in seen)
            if (things.Count == 0 || things.SetEquals(seen[BareBattle]))
                faults.Enqueue($"{name}: shows nothing.");
        IEnumerable<Widget> all = [.. Screens.All.Select(screen => screen.Make()), .. FeedbackPanels.All.Select(panel => panel.Make())];
        foreach (var type in all.Select(widget => widget.GetType()).Except(Widgets))
            faults.Enqueue($"{type.Name} is in no scene: ScreenGallery and FeedbackGallery have the others.");
        if (Gallery.Show("tree/fi"))
            faults.Enqueue("Half a name shows something.");
        App.Restart();
        return faults;
    }

    static HashSet<string> Watch(string name)
    {
        App.Restart();
        PlayerTest.CutOffWeb();
        Gallery.Show(name);
        FirstScene.OpenWithoutScreens(levelWithoutTutorial: 1);
        var seen = new HashSet<string>();
        while (Time.Now < Seconds)
        {
            App.Frame();
            if (Time.FrameCount % 5 == 0)
                Look(seen);
        }
        // This looks up all texts again, and must not lose their numbers.
        foreach (var language in Texts.Languages.Reverse())
        {
            Texts.Language = language;
            App.Frame();
            Look(seen);
        }
        return seen;
    }

    /// <summary>Whether a part of a window, or of a button on it, is off the screen.</summary>
    static bool IsCut(Canvas canvas, Element element)
    {
        if (element.Alpha <= 0)
            return false;
        element.Arrange();
        return element is Panel && element.Children.OfType<Button>().Where(static button => button.IsActive).Prepend(element).Any(part => !IsOnScreen(canvas, part))
            || element.Children.OfType<Element>().Any(child => child.IsActive && IsCut(canvas, child));
    }

    static bool IsOnScreen(Canvas canvas, Element part)
    {
        var (start, end) = (canvas.ToPixel(part.PointAt(Spot.TopLeft)), canvas.ToPixel(part.PointAt(Spot.BottomRight)));
        return start is { X: >= -1, Y: >= -1 } && end.X <= Screen.Width + 1 && end.Y <= Screen.Height + 1;
    }

    static bool DoesAWindowIgnoreEnter()
    {
        var buttons = new List<Button>();
        UIFeedbackController.Instance?.Element.CollectInChildren(buttons);
        var leadOn = buttons.FindAll(button => button is { IsActive: true, IsUsable: true, Cost: Cost.Nothing, Picture.Name: "button/green/normal" });
        return leadOn.Count > 0 && !leadOn.Exists(button => button.Confirms);
    }

    static void Look(HashSet<string> seen)
    {
        foreach (var canvas in Canvas.Shown)
            Look(canvas, seen);
        // Soldiers marching behind the menu don't count, because they aren't part of the screen that is being shown.
        if (SceneObject.Find("island") != null)
            return;
        if (Camera.Main is { Blur: > 0 })
            seen.Add("blur");
        foreach (var visual in Visuals.InView)
            if (visual is Sprite { Picture: { } picture, Alpha: > 0 })
                seen.Add(FamilyOf(picture));
            else if (visual is Ring { Color.A: > 0 } or Particles { Flying.Length: > 0 })
                seen.Add(visual.GetType().Name);
    }

    static void Look(Element element, HashSet<string> seen)
    {
        if (element.Alpha <= 0)
            return;
        Widgets.UnionWith(element.Components.OfType<Widget>().Select(widget => widget.GetType()));
        if (element is Label { Text: not "" } label)
            seen.Add(label.Text);
        else if (element is Image { Look: { } picture, Color.A: > 0, Fill: > 0 })
            seen.Add(FamilyOf(picture));
        // A white image without a picture doesn't count, because its picture just hasn't been set yet.
        else if (element is Image { Look: null } field && field.Color != Color.White)
            seen.Add("colour");
        else if (element is WorldView or Polygon)
            seen.Add(element.GetType().Name);
        element.Arrange();
        var (start, end) = element.InView;
        for (var i = start; i < end; i++)
            if (element.Children[i] is Element { IsActive: true } next)
                Look(next, seen);
    }

    /// <summary>Finds numbers without separators, except for players' own numbers and years: "OLE_1002", "--invited-by 1002", "12 May 2031".</summary>
    [GeneratedRegex(@"(?<!_|by |\d \w{3} )\d{4}")]
    static partial Regex BareNumber { get; }

    /// <summary>The group of similar pictures from which this one was chosen at random.</summary>
    static string FamilyOf(Picture picture) => string.Join('/', picture.Name.Split('/').Take(2));
}
