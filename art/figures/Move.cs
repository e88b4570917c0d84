namespace Skirmora.Art;

/// <summary>One action of a figure, frame by frame.</summary>
/// <param name="FewViews">Drawn only slantwise from behind and from the front, which does for all facings.</param>
sealed record Move<T>(string Name, T[] Frames, bool FewViews = false)
{
    /// <summary>The facing, in eighths of a turn from up, that is drawn for one of those from up to down.</summary>
    public int SeenFrom(int facing) => !FewViews ? facing : facing < 2 ? 1 : 3;
}
