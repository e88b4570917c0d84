using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>The textures of the sprite sheets. Files are read in the background, possibly before the graphics device exists.</summary>
sealed class Textures
{
    /// <summary>
    /// How many bytes of a sheet are copied to its texture per frame; more while the world is covered, because nobody would see it freeze.
    /// </summary>
    const int BytesInFrame = 2 << 20, BytesWhileCovered = 8 << 20;

    /// <summary>After this many new bytes, collecting garbage is worth the time.</summary>
    const int MuchMemory = 24 << 20;

    /// <summary>Seconds after which a sheet that nobody has seen is freed.</summary>
    const double Patience = 10, PatienceWhileCovered = 0.5;

    /// <summary>Large sheets that battles don't show.</summary>
    static readonly string[] OfMenus = ["sprites/scenes", "sprites/shop", "sprites/hero-screens", "sprites/films"];

    readonly Dictionary<string, Task<Bitmap>> reading = [];

    /// <summary>Textures that are still being filled.</summary>
    readonly Dictionary<string, Filling> filling = [];

    readonly Dictionary<string, Texture2D> ready = [];
    readonly SharpPictures sharp = new();

    /// <summary>Pictures that have a sheet to themselves: the ground of each island, and players' own pictures.</summary>
    readonly List<Picture> alone = [];
    Queue<string>? ahead;
    TexturePart? nothing;
    double lastSweep;
    long collectedUntil;

    /// <summary>Set before the first texture is asked for.</summary>
    public GraphicsDevice? Device { get; set; }

    /// <summary>Set during a match: sheets that only menus show aren't needed then.</summary>
    public bool IsInBattle { get; set; }

    /// <summary>Whether everything that appeared large in the last frame was drawn in double size.</summary>
    public bool AreSharp { get; private set; }

    /// <summary>The texture of a picture; waits until it is read.</summary>
    public Texture2D Find(Picture picture) => FindPart(picture).Texture;

    /// <summary>Whether a picture can be drawn without waiting. If not, its sheet is being read.</summary>
    public bool IsReady(Picture picture) => picture.Texture != null || (Begin(picture.Sheet).IsCompleted && ready.ContainsKey(picture.Sheet));

    /// <summary>A picture in its texture; waits until that is read. A player's own picture stays invisible until then instead.</summary>
    public TexturePart FindPart(Picture picture)
    {
        if (picture.Texture == null && Path.IsPathRooted(picture.Sheet) && !Begin(picture.Sheet).IsCompleted)
            return nothing ??= MakeNothing();
        var part = (TexturePart?)picture.Texture ?? Keep(picture, new(picture, Finish(picture.Sheet)));
        part.IsUsed = true;
        return part;
    }

    /// <summary>The double-size version of a picture, in its texture; the normal version if there is no larger one, or if it isn't ready yet.</summary>
    public TexturePart FindSharpPart(Picture picture)
    {
        if (picture.Double is not { } twin)
            return FindPart(picture);
        if (sharp.Find(twin, picture) is { } part)
            return part;
        AreSharp = false;
        return FindPart(picture);
    }

    TexturePart MakeNothing()
    {
        var texture = new Texture2D(Device, 1, 1);
        texture.SetData(new Tint[1]);
        return new(Pictures.Missing, texture);
    }

    TexturePart Keep(Picture picture, TexturePart part)
    {
        picture.Texture = part;
        if (part.IsWhole)
            alone.Add(picture);
        return part;
    }

    /// <summary>
    /// Called every frame: frees sheets that nobody has seen for a while, sooner while the world is covered. Sheets that all scenes share stay.
    /// </summary>
    public void FreeUnused()
    {
        if (Math.Abs(Time.Real - lastSweep) < (Visuals.AreCovered ? PatienceWhileCovered : Patience))
            return;
        lastSweep = Time.Real;
        for (var i = alone.Count - 1; i >= 0; i--)
        {
            var part = (TexturePart)alone[i].Texture!;
            if (!part.IsUsed)
                Free(i, part);
            part.IsUsed = false;
        }
        sharp.FreeUnused();
        if (IsInBattle)
            foreach (var sheet in OfMenus)
                FreeUnused(sheet);
        ForgetUnasked();
    }

    /// <summary>Frees a sheet if nothing has been drawn from it since the last call. It will be read ahead again later.</summary>
    void FreeUnused(string sheet)
    {
        if (!ready.TryGetValue(sheet, out var texture))
            return;
        var drawn = Pictures.Names.Select(Pictures.Find).Where(picture => picture.Sheet == sheet && picture.Texture != null).ToList();
        var isUsed = drawn.Exists(static picture => ((TexturePart)picture.Texture!).IsUsed);
        drawn.ForEach(static picture => ((TexturePart)picture.Texture!).IsUsed = false);
        if (isUsed)
            return;
        drawn.ForEach(static picture => picture.Texture = null);
        ready.Remove(sheet);
        texture.Dispose();
        ahead?.Enqueue(sheet);
    }

    /// <summary>Forgets players' pictures that nobody has asked for since they were read: <see cref="ReadAhead"/> would wait for them forever.</summary>
    void ForgetUnasked()
    {
        foreach (var (sheet, bitmap) in reading)
            if (bitmap.IsCompleted && Path.IsPathRooted(sheet))
                reading.Remove(sheet);
    }

    void Free(int index, TexturePart part)
    {
        var picture = alone[index];
        alone.RemoveAt(index);
        picture.Texture = null;
        // Other places that show the same player's picture may still need the texture.
        if (alone.Exists(other => other.Sheet == picture.Sheet))
            return;
        ready.Remove(picture.Sheet);
        part.Texture.Dispose();
    }

    /// <summary>Starts reading a sheet that will be needed soon.</summary>
    public Task Begin(string sheet)
    {
        if (ready.ContainsKey(sheet))
            return Task.CompletedTask;
        if (!reading.TryGetValue(sheet, out var bitmap))
            reading.Add(sheet, bitmap = Task.Run(() => Read(sheet)));
        return bitmap;
    }

    /// <summary>Starts reading all missing sheets that the camera's view needs, so that they are read in parallel.</summary>
    public void BeginSeen()
    {
        foreach (var visual in Visuals.InView)
            if (visual is Sprite { Picture: { } picture })
                if (picture.Texture is TexturePart part)
                    part.IsUsed = true;
                else
                    Begin(picture.Sheet);
    }

    /// <summary>Starts reading the sheets of the topmost canvas. At startup that canvas covers everything else, so the rest can wait.</summary>
    public void BeginCover()
    {
        if (Canvas.Shown is [.., var cover])
            BeginShown(cover);
    }

    void BeginShown(Element element)
    {
        if (element.Alpha <= 0)
            return;
        if (element is Image { Look: { Texture: null } picture })
            Begin(picture.Sheet);
        foreach (var child in element.Children)
            if (child is Element { IsActive: true } shown)
                BeginShown(shown);
    }

    /// <summary>Called every frame while the world is covered, so that it can appear at once later.</summary>
    public void PrepareSeen()
    {
        BeginSeen();
        if (reading.Count == 0)
            FreePixels();
    }

    /// <summary>Called every frame: copies a part of a sheet that has been read to its texture.</summary>
    public void TakeUp()
    {
        AreSharp = true;
        var most = Visuals.AreCovered ? BytesWhileCovered : BytesInFrame;
        sharp.TakeUp(Device!, most);
        foreach (var (sheet, bitmap) in reading)
            // A player's picture is only copied on request: it is small, and perhaps nobody will ask for it again.
            if (bitmap.IsCompleted && !Path.IsPathRooted(sheet))
            {
                TakeUp(sheet, most);
                return;
            }
    }

    /// <summary>
    /// Called in every frame that the window shows: if there is nothing else to read, starts reading a sheet that hasn't been needed yet, so that it is
    /// ready for the first fight, defeat or prize.
    /// </summary>
    public void ReadAhead()
    {
        if (Visuals.AreCovered || reading.Count > 0)
            return;
        ahead ??= new(FindShared());
        if (ahead.TryPeek(out var next) && !(IsInBattle && OfMenus.Contains(next)))
            Begin(ahead.Dequeue());
        else
            FreePixels();
    }

    /// <summary>
    /// The sheets with more than one picture: those with the fewest first (short effects), and those that only menus show last. Islands aren't included:
    /// each has a sheet of its own.
    /// </summary>
    static IEnumerable<string> FindShared() =>
        from name in Pictures.Names
        group name by Pictures.Find(name).Sheet into sheet
        where sheet.Skip(1).Any()
        orderby OfMenus.Contains(sheet.Key), sheet.Count()
        select sheet.Key;

    /// <summary>
    /// Frees the pixels that were read, up to 300 MB, because textures have their own copies. Battles leave no garbage, so nothing else would free
    /// them. It takes some hundredths of a second, which nobody notices while the world is covered; otherwise it happens in the background.
    /// </summary>
    void FreePixels()
    {
        if (GC.GetTotalAllocatedBytes() - collectedUntil < MuchMemory)
            return;
        collectedUntil = GC.GetTotalAllocatedBytes();
        if (Visuals.AreCovered)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        else
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>Waits until every sheet that is being read can be drawn.</summary>
    public void WaitForAll()
    {
        foreach (var sheet in reading.Keys.ToArray())
            Finish(sheet);
        sharp.WaitForAll(Device!);
    }

    /// <summary>The pixels of a sheet. If it can't be read, logs that and returns <see cref="Bitmap.Missing"/>. Any thread may call it.</summary>
    public static Bitmap Read(string sheet)
    {
        if (sheet != "" && (Path.IsPathRooted(sheet) ? sheet : Content.Find(sheet + ".png")) is { } file)
            try
            {
                return Path.IsPathRooted(sheet) ? Bitmap.Read(file) : Bitmap.ReadSheet(file);
            }
            catch (Exception error)
            {
                // Broken files make the decoder fail in many ways.
                Log.Error($"The picture '{file}' can't be read: {error.Message}");
            }
        return Bitmap.Missing;
    }

    Texture2D Finish(string sheet)
    {
        if (ready.TryGetValue(sheet, out var texture))
            return texture;
        if (!Visuals.AreCovered)
            BeginSeen();
        Begin(sheet);
        return TakeUp(sheet, int.MaxValue)!;
    }

    /// <summary>Waits until the sheet is read, and copies this many of its bytes to its texture. Returns the texture once it is complete.</summary>
    Texture2D? TakeUp(string sheet, int bytes)
    {
        if (!filling.TryGetValue(sheet, out var texture))
            filling.Add(sheet, texture = new(Device!, reading[sheet].GetAwaiter().GetResult()));
        texture.Add(bytes);
        // Filling a texture binds it without the device noticing, so the device has to forget which one is bound.
        Device!.Textures[0] = null;
        if (!texture.IsDone)
            return null;
        reading.Remove(sheet);
        filling.Remove(sheet);
        return ready[sheet] = texture.Texture;
    }
}
