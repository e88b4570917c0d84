using Microsoft.Xna.Framework.Graphics;
using Rectangle = System.Drawing.Rectangle;
using Size = System.Drawing.Size;

namespace Skirmora.Desktop;

/// <summary>
/// The pictures of double size that are actually shown at that size. Their sheets would take 700 MB, of which a battle shows about 40, so each
/// picture is cut out when it is first needed, and put on a page with others.
/// </summary>
sealed class SharpPictures
{
    const int PageSide = 1024;

    /// <summary>
    /// If more pictures than this are shown from one sheet, the whole sheet goes onto one page. Otherwise soldiers in a crowd would be drawn from
    /// several pages in alternation, which takes time.
    /// </summary>
    const int Crowd = 200;

    /// <summary>The part of a sheet that was cut out for a picture, with its own mipmaps.</summary>
    readonly record struct Cutting(string Sheet, Rectangle Source, Bitmap Bitmap);

    readonly record struct Place(SharpPage Page, Vector2 Shift);

    /// <summary>Where each picture is; null while it is being cut out, or if it can't be read.</summary>
    readonly Dictionary<(string Sheet, Rectangle Source), Place?> places = [];

    readonly Dictionary<string, List<Rectangle>> wanted = [];
    readonly Dictionary<string, Task<List<Cutting>>> reading = [];
    readonly Queue<Cutting> cut = [];
    readonly List<SharpPage> pages = [];
    readonly Dictionary<string, SharpPage> crowded = [];
    SharpPage? open;

    /// <summary>The picture on its page; null until it is there.</summary>
    public TexturePart? Find(Picture twin, Picture plain)
    {
        if (twin.Texture is TexturePart known)
        {
            known.IsUsed = true;
            return known;
        }
        if (!places.TryGetValue((twin.Sheet, twin.Source), out var place))
            Want(twin, plain.Name);
        if (place is not { } there)
            return null;
        var part = new TexturePart(twin, there.Page.Texture, plain, there.Shift) { IsUsed = true };
        twin.Texture = part;
        there.Page.Pictures.Add(twin);
        return part;
    }

    /// <summary>Requests a picture, and the rest of its animation, which will be needed soon.</summary>
    void Want(Picture twin, string name)
    {
        Want(twin);
        var animation = name[..Math.Max(0, name.LastIndexOf('/'))];
        if (Pictures.TryFind(animation + "/0") == null)
            return;
        foreach (var frame in Pictures.Frames(animation))
            if (frame.Double is { } next)
                Want(next);
    }

    void Want(Picture twin)
    {
        if (!places.TryAdd((twin.Sheet, twin.Source), null))
            return;
        if (!wanted.TryGetValue(twin.Sheet, out var sources))
            wanted.Add(twin.Sheet, sources = []);
        sources.Add(twin.Source);
    }

    /// <summary>Called every frame: adds about this many bytes of cut-out pictures to the pages.</summary>
    public void TakeUp(GraphicsDevice device, int bytes)
    {
        foreach (var (sheet, cuttings) in reading)
            if (cuttings.IsCompleted)
            {
                reading.Remove(sheet);
                cuttings.Result.ForEach(cut.Enqueue);
            }
        foreach (var (sheet, sources) in wanted)
            if (!reading.ContainsKey(sheet))
            {
                wanted.Remove(sheet);
                reading.Add(sheet, Begin(device, sheet, sources));
            }

        if (cut.Count == 0)
            return;
        for (; bytes > 0 && cut.TryDequeue(out var cutting); bytes -= cutting.Bitmap.Levels[0].Length)
            Put(device, cutting);
        pages.ForEach(static page => page.Finish());
        // Filling pages binds other textures without the device noticing, so the device has to forget which one is bound.
        device.Textures[0] = null;
    }

    Task<List<Cutting>> Begin(GraphicsDevice device, string sheet, List<Rectangle> sources)
    {
        if (!crowded.ContainsKey(sheet) && places.Keys.Count(key => key.Sheet == sheet) > Crowd)
        {
            sources = [.. Pictures.Names.Select(name => Pictures.Find(name).Double).OfType<Picture>()
                .Where(twin => twin.Sheet == sheet).Select(twin => twin.Source).Distinct()];
            var size = sources.Select(SharpPage.Around).Aggregate(Rectangle.Union);
            crowded.Add(sheet, AddPage(device, size.Right + SharpPage.Grid, size.Bottom + SharpPage.Grid));
            sources.ForEach(source => places.TryAdd((sheet, source), null));
        }
        // Pictures take less room next to others of the same height.
        return Task.Run(() => Cut(sheet, [.. sources.OrderBy(static source => source.Height)]));
    }

    SharpPage AddPage(GraphicsDevice device, int width, int height)
    {
        var page = new SharpPage(device, width, height);
        pages.Add(page);
        return page;
    }

    void Put(GraphicsDevice device, Cutting cutting)
    {
        var (sheet, source, bitmap) = cutting;
        var part = SharpPage.Around(source);
        // On a page of its own, a sheet keeps its layout, with a margin around it.
        var room = part.Location + new Size(SharpPage.Grid, SharpPage.Grid);
        if (!crowded.TryGetValue(sheet, out var page))
        {
            if (open?.FindRoom(part.Width, part.Height) is not { } free)
            {
                open = AddPage(device, Math.Max(PageSide, part.Width), Math.Max(PageSide, part.Height));
                free = open.FindRoom(part.Width, part.Height)!.Value;
            }
            (page, room) = (open, free);
        }
        page.Put(bitmap, room);
        places.GetValueOrDefault((sheet, source))?.Page.Forget(sheet, source);
        places[(sheet, source)] = new(page, new(room.X - part.X, room.Y - part.Y));
    }

    static List<Cutting> Cut(string sheet, List<Rectangle> sources)
    {
        try
        {
            using var file = new SheetFile(Content.Find(sheet + ".png")!);
            var parts = sources.ConvertAll(SharpPage.Around);
            var pixels = parts.ConvertAll(static part => new byte[part.Width * part.Height * Bitmap.PixelSize]);
            var end = Math.Min(file.Height, parts.Max(static part => part.Bottom));
            for (var y = 0; y < end; y++)
            {
                var row = file.ReadRow();
                for (var i = 0; i < parts.Count; i++)
                    if (parts[i] is var part && y >= part.Top && y < part.Bottom)
                    {
                        var (from, to) = (Math.Max(0, part.Left), Math.Min(file.Width, part.Right));
                        row[(from * Bitmap.PixelSize)..(to * Bitmap.PixelSize)]
                            .CopyTo(pixels[i].AsSpan(((y - part.Top) * part.Width + from - part.Left) * Bitmap.PixelSize));
                    }
            }
            return [.. sources.Select((source, i) => new Cutting(sheet, source, Bitmap.Of(pixels[i], parts[i].Width, parts[i].Height)))];
        }
        catch (Exception error)
        {
            // The pictures of normal size are shown instead.
            Log.Error($"The pictures of '{sheet}' can't be read: {error.Message}");
            return [];
        }
    }

    /// <summary>Frees the pages from which nothing has been drawn since the last call.</summary>
    public void FreeUnused()
    {
        for (var i = pages.Count - 1; i >= 0; i--)
            if (!pages[i].TakeUse())
                Free(pages[i]);
    }

    void Free(SharpPage page)
    {
        pages.Remove(page);
        if (open == page)
            open = null;
        foreach (var (sheet, own) in crowded)
            if (own == page)
                crowded.Remove(sheet);
        foreach (var (picture, place) in places)
            if (place?.Page == page)
                places.Remove(picture);
        page.Free();
    }

    /// <summary>Waits until everything that was requested can be drawn.</summary>
    public void WaitForAll(GraphicsDevice device)
    {
        while (wanted.Count + reading.Count + cut.Count > 0)
        {
            Task.WaitAll(reading.Values);
            TakeUp(device, int.MaxValue);
        }
    }
}
