namespace Skirmora.Tests;

public class GalleryTests : PlayerTest
{
    [Fact]
    public void EverySceneAndTemplateStandsAlone()
    {
        Start();
        Registry.Fill();
        foreach (var name in Scenes.Names.Concat(Gallery.TemplateNames).Concat(["soldier/red", "tree", "tree/fir/1"]).ToList())
        {
            Assert.True(Gallery.Show(name), name);
            Pass(1);
            Assert.False(Visuals.InView.IsEmpty && Canvas.Shown.Count == 0, $"'{name}' shows nothing.");
            Assert.DoesNotContain(Lines, line => line.Contains("not found"));
        }
        Assert.False(Gallery.Show("tree/fi"));
        // The captions of the gallery itself are no keys.
        Assert.DoesNotContain(Texts.Missing, text => text.Key.Contains('.'));
    }
}
