/*
 * Plays 200 random steps with 40 volumes and checks the engine's contacts against gaps between
 * polygons. In each step, some members change, FindGaps measures the pairs, a frame lets the
 * engine report to the members, and Compare matches their Touched sets with the gaps. The gaps
 * must be measured after the last change and before the frame, or they describe another situation.
 * Members also change each other while they are being told, and IsDisturbed then marks their gaps
 * as outdated. All random choices come from one seeded dice.
 */
using System.Numerics;

namespace Skirmora.Engine.Tests;

/// <summary>Changes many volumes in every way, even while contacts are reported, and compares the contacts with a plain test of all pairs.</summary>
public class CrowdTests : EngineTest
{
    /// <summary>Gaps and overlaps smaller than this aren't checked, because the polygons in the plain test only approximate circles.</summary>
    const float Doubt = 0.07f;

    static readonly int Red = Layers.Add("Red"), Blue = Layers.Add("Blue"), Stone = Layers.Add("Stone");

    readonly List<Member> members = [];
    readonly Dice dice = new(1);

    /// <summary>Keeps track of the reported contacts, and fails when they make no sense.</summary>
    sealed class Member(CrowdTests crowd) : Component, IContactBegin, IContactStay, IContactEnd
    {
        /// <summary>
        /// Each side keeps its own set, so Compare can check that both were told the same.
        /// </summary>
        public HashSet<Volume> Touched { get; } = [];

        /// <summary>Whether the member has changed since the contacts were found, so that its list of contacts is outdated until the next step.</summary>
        public bool IsDisturbed { get; set; }

        public Volume Volume => field ??= Object.Get<Volume>()!;

        /// <summary>
        /// Add returns false if the volume is already in the set, so a contact that begins twice
        /// fails. In the same way, Remove catches an end without a begin.
        /// </summary>
        public void ContactBegin(Volume other) => Hear(other, Touched.Add(other));
        public void ContactStay(Volume other) => Hear(other, Touched.Contains(other));
        public void ContactEnd(Volume other) => Hear(other, Touched.Remove(other));

        void Hear(Volume other, bool makesSense)
        {
            Assert.True(makesSense && !IsDestroyed && !other.IsDestroyed && !other.Object.IsDestroyed);
            // About one report in twenty changes one of the two members on the spot.
            if (!crowd.dice.Chance(0.05f))
                return;
            var victim = crowd.dice.Chance(0.5f) ? this : other.Object.Get<Member>()!;
            victim.IsDisturbed = true;
            crowd.Change(victim);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void EverybodyKnowsWhomHeTouches(ulong seed)
    {
        // The same number is added in every case, so the three seeds stay different.
        dice.Seed(seed + (ulong)ByHand.Read("SEED", 0));
        // Red meets itself and Blue, and Stone meets only Blue. Other pairs, such as Blue and
        // Blue, must never touch.
        Layers.Meet(Red, Red);
        Layers.Meet(Red, Blue);
        Layers.Meet(Stone, Blue);
        var told = 0;
        for (var step = 0; step < 200; step++)
        {
            // Replaces those destroyed in the step before.
            while (members.Count < 40)
                Join();
            for (var i = 0; i < 10; i++)
                Change(dice.Pick(members));
            var gaps = FindGaps();
            App.Frame();
            told += Compare(gaps);
            // Only after Compare, which still has to see who was destroyed or disturbed in this
            // step.
            members.RemoveAll(member => member.IsDestroyed);
            members.ForEach(member => member.IsDisturbed = false);
        }
        // Keeps the test from passing with hardly any contacts; 1000 are five per step on average.
        Assert.True(told > 1000, $"Only {told} contacts were compared.");
    }

    void Join()
    {
        var member = new Member(this);
        members.Add(member);
        var shape = (VolumeShape)dice.Int(0, 4);
        // Radius and size are both set, whatever the shape: a box uses only the size, the round
        // shapes only the radius.
        var volume = new Volume { Shape = shape, Radius = dice.Float(0.5f, 4), Size = new(dice.Float(1, 8), dice.Float(1, 8)) };
        Scenes.Current.Add(new SceneObject
        {
            Layer = dice.Pick([Red, Blue, Stone]),
            LocalPosition = Somewhere(),
            LocalAngle = dice.Float(0, 360),
            Components = { volume, member },
        });
    }

    Vector3 Somewhere() => new(dice.Float(-12, 12), 0, dice.Float(-12, 12));

    void Change(Member member)
    {
        var item = member.Object;
        switch (dice.Int(0, 12))
        {
            case 0: item.IsActiveSelf = dice.Chance(0.8f); break;
            case 1: member.Volume.IsEnabled = dice.Chance(0.8f); break;
            case 2: item.Layer = dice.Pick([Red, Blue, Stone]); break;
            case 3: member.Volume.Radius = dice.Float(0.5f, 4); break;
            case 4: item.LocalScale = new(dice.Float(0.1f, 2)); break;
            case 5: item.LocalAngle = dice.Float(0, 360); break;
            case 6: item.Destroy(); break;
            case 7:
                // Off, elsewhere and on again between two steps, as when an object is reused from
                // a pool. Old contacts must not survive this.
                item.IsActiveSelf = false;
                item.LocalPosition = Somewhere();
                item.IsActiveSelf = true;
                break;
            // All numbers without a case of their own end here, so small moves, which let contacts
            // continue, are the most frequent change.
            default: item.LocalPosition += new Vector3(dice.Float(-1, 1), 0, dice.Float(-1, 1)); break;
        }
    }

    /// <summary>The gap between any two members that may touch.</summary>
    Dictionary<(Member, Member), float> FindGaps()
    {
        var on = members.FindAll(member => member.Volume.IsOn);
        var polygons = on.ConvertAll(member => new Polygon(member.Volume));
        var gaps = new Dictionary<(Member, Member), float>();
        // Takes each pair once, with the later member first. Compare looks pairs up in the same
        // order, which works because FindAll keeps the order of the members. PartnersOf returns
        // one bit per layer, and the shift brings the other member's bit to the lowest place.
        for (var i = 0; i < on.Count; i++)
            for (var j = 0; j < i; j++)
                if ((Layers.PartnersOf(on[i].Object.Layer) >> on[j].Object.Layer & 1) != 0)
                    gaps.Add((on[i], on[j]), Polygon.Gap(polygons[i], polygons[j]));
        return gaps;
    }

    int Compare(Dictionary<(Member, Member), float> gaps)
    {
        var told = 0;
        for (var i = 0; i < members.Count; i++)
            for (var j = 0; j < i; j++)
            {
                var (one, other) = (members[i], members[j]);
                var isTold = one.Touched.Contains(other.Volume);
                Assert.Equal(isTold, other.Touched.Contains(one.Volume));
                // Holds even for disturbed members: a contact must have ended once either volume
                // is off.
                Assert.False(isTold && !(one.Volume.IsOn && other.Volume.IsOn));
                // A pair without a gap was off or on layers that don't meet. It counts as
                // infinitely far apart, so it must not be told.
                var gap = gaps.GetValueOrDefault((one, other), float.MaxValue);
                // Arcs are cut every 10 degrees. At the largest radius, 4, and scale, 2, the
                // middle of a side lies 8 * (1 - cos 5°), about 0.03, inside the true arc. Two
                // such shapes add up to 0.06, just below the doubt.
                if (one.IsDisturbed || other.IsDisturbed || one.IsDestroyed || other.IsDestroyed || MathF.Abs(gap) < Doubt)
                    continue;
                Assert.Equal(gap < 0, isTold);
                told += isTold ? 1 : 0;
            }
        return told;
    }
}
