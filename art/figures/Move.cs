namespace Skirmora.Art;

/// <summary>One action of a figure, frame by frame.</summary>
/// <param name="FewViews">Only drawn diagonally from behind and from the front, which is enough for all facings.</param>
sealed record Move<T>(string Name, T[] Frames, bool FewViews = false)
{
    /// <summary>The drawing that shows this facing. Both are in eighths of a turn, from up (0) to down (4).</summary>
    public int SeenFrom(int facing) => !FewViews ? facing : facing < 2 ? 1 : 3;
}
