/*
 * Plays 300 rounds of 100 frames in which random actions hit random objects, most of them from
 * inside the hooks that earlier actions set off. Act picks an action, the engine calls hooks of
 * the rebels, and these call ActSometimes, which may lead back to Act. After each frame, Check
 * compares every item and rebel with what its switches, parents and scene demand, and the story of
 * each rebel's hooks with a pattern of the permitted orders.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Skirmora.Engine.Tests;

/// <summary>Objects switch each other on and off, and move and destroy each other, from all their hooks.</summary>
public partial class TurmoilTests : EngineTest
{
    /// <summary>Notes each call of its hooks: c, a, s, d and x for the lifecycle hooks, and a dot for each recurring one.</summary>
    sealed class Rebel(Action act) : Component, IStep, IFrame, ILateFrame, IFrameEnd
    {
        readonly StringBuilder story = new();

        public string Story => story.ToString();

        protected override void Created() => Act('c');
        protected override void Activated() => Act('a');
        protected override void Started() => Act('s');
        protected override void Deactivated() => Act('d');
        protected override void Destroyed() => Act('x');
        public void Step() => Act('.');
        public void Frame() => Act('.');
        public void LateFrame() => Act('.');
        public void FrameEnd() => Act('.');

        /// <summary>
        /// The hook is noted before the action, since the action can set off further hooks of the
        /// same rebel, which belong after it in the story.
        /// </summary>
        void Act(char hook)
        {
            story.Append(hook);
            act();
        }
    }

    /// <summary>
    /// Started comes at most once, directly after an activation, and recurring hooks only between
    /// it and a deactivation or between later pairs. "ca" is on but not yet started, and
    /// "cadas..da." was switched off once before its start and once after.
    /// </summary>
    [GeneratedRegex(@"^c(ad)*(a|as\.*(da\.*)*)$")]
    private static partial Regex StoryOfOneThatIsOn();

    /// <summary>
    /// The story is empty if the rebel never came to life. Otherwise each activation has its
    /// deactivation, and x can only be the last letter: "cas..dx" fits, "casx" does not.
    /// </summary>
    [GeneratedRegex(@"^(c(ad)*(as\.*d(a\.*d)*)?x?)?$")]
    private static partial Regex StoryOfOneThatIsOff();

    /// <summary>
    /// Every choice in the test is drawn from this generator, so the seed decides the course of a
    /// run.
    /// </summary>
    readonly Random random = new(ByHand.Read("SEED", 1));
    readonly List<SceneObject> items = [];
    readonly List<Rebel> rebels = [];
    /// <summary>
    /// Counts the calls of Act that are running inside each other.
    /// </summary>
    int depth;

    [Fact]
    public void EverybodyHearsHisHooksInTheirOrder()
    {
        Scenes.Register("Riot", () => [NewItem(), NewItem()]);
        for (var round = 0; round < 300; round++)
        {
            App.Restart();
            items.Clear();
            rebels.Clear();
            for (var frame = 0; frame < 100; frame++)
            {
                Act();
                // A frame lasts 0, 0.04 or 0.08 seconds, so some pass without any game time, and a
                // delay of 0.1 seconds needs at least two.
                App.Frame(random.Next(3) * 0.04f);
                Assert.All(items, Check);
                Assert.All(rebels, Check);
            }
        }
    }

    /// <summary>
    /// All items carry the same tag, which lets Check compare the search by tag with their state.
    /// Those built for the "Riot" scene are not in the list of items, but their rebels are in the
    /// list of rebels.
    /// </summary>
    SceneObject NewItem() => new() { Tag = "Rebel", IsActiveSelf = random.Next(5) > 0, Components = { NewRebel(), NewRebel() } };

    Rebel NewRebel()
    {
        var rebel = new Rebel(ActSometimes) { IsEnabled = random.Next(5) > 0 };
        rebels.Add(rebel);
        return rebel;
    }

    void ActSometimes()
    {
        if (random.Next(6) == 0)
            Act();
    }

    void Act()
    {
        // Actions cause hooks and hooks cause actions, so without this limit the calls could nest
        // without end.
        if (depth == 3)
            return;
        depth++;
        // The first three are added in any case, so there is something to choose from below. After
        // that, one action in twelve adds another, up to about 60.
        if (items.Count < 3 || items.Count < 60 && random.Next(12) == 0)
            items.Add(Scenes.Current.Add(NewItem()));
        else
            Act(items[random.Next(items.Count)], items[random.Next(items.Count)], rebels[random.Next(rebels.Count)]);
        depth--;
    }

    void Act(SceneObject item, SceneObject other, Rebel rebel)
    {
        // The ranges give the switches most of the weight. An action whose guard fails does
        // nothing, except that 13 then unloads the scene instead of loading it.
        switch (random.Next(14))
        {
            case < 3: item.IsActiveSelf = !item.IsActiveSelf; break;
            case < 6: rebel.IsEnabled = !rebel.IsEnabled; break;
            // A parent must not be destroyed, nor lie below the item that it is to take in.
            case 6 when !other.IsDestroyed && !other.IsInside(item): item.SetParent(other); break;
            case 7: item.SetParent(null); break;
            case 8: item.Destroy(random.Next(2) * 0.1f); break;
            case 9: rebel.Destroy(); break;
            case 10 when !item.IsDestroyed: item.Add(NewRebel()); break;
            case 11 when random.Next(3) == 0: Scenes.Lasting.Add(item); break;
            case 12 when random.Next(4) == 0: Scenes.Add("Riot"); break;
            case 13 when random.Next(8) == 0: Scenes.Load("Riot"); break;
            case 13: Scenes.Unload("Riot"); break;
        }
    }

    static void Check(SceneObject item)
    {
        // Without a parent, the scene decides: it must be one of the loaded ones. Destroyed items
        // stay in the list and are held to the same rule.
        var isActive = item.IsActiveSelf && (item.Parent?.IsActive ?? Scenes.Loaded.Contains(item.Scene));
        Assert.Equal(isActive, item.IsActive);
        Assert.Equal(isActive, SceneObject.AllWithTag("Rebel").Contains(item));
    }

    static void Check(Rebel rebel)
    {
        Assert.Equal(rebel.IsEnabled && !rebel.IsDestroyed && rebel.Object.IsActive, rebel.IsOn);
        Assert.Matches(rebel.IsOn ? StoryOfOneThatIsOn() : StoryOfOneThatIsOff(), rebel.Story);
    }
}
