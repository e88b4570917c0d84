/*
 * Picks a job by the arguments and returns 0, or 1 with the usage if nothing matches, which
 * includes an unknown sheet name and --preview without a folder.
 */
using Skirmora.Art;

const string Usage = """
    dotnet run --project art                       draws every sheet
    dotnet run --project art -- NAME               draws one sheet
    dotnet run --project art -- --preview FOLDER   writes contact sheets of the drawn sheets
    """;

switch (args)
{
    case []:
        foreach (var sheet in Sheets.All)
            Draw(sheet);
        // Coasts, icon and hash belong to the full run; drawing a single sheet leaves them as they
        // are.
        foreach (var island in Island.All)
            island.Coast.Write(Path.Combine(Folders.Maps, "coasts", island.Name + ".json"));
        ProgramIcon.Write(Path.Combine(Folders.Root, "desktop", "skirmora.ico"));
        // Comes last, so that an exception while drawing leaves the old hash in place.
        Sources.WriteHash();
        return 0;
    case ["--preview", var folder]:
        ContactSheets.Write(folder);
        return 0;
    case [var name] when Sheets.All.FirstOrDefault(sheet => sheet.Name == name) is { } sheet:
        Draw(sheet);
        Console.WriteLine("Draw all sheets before you commit: only that renews sources.txt.");
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        Console.Error.WriteLine($"Sheets: {string.Join(", ", Sheets.All.Select(sheet => sheet.Name))}");
        return 1;
}

static void Draw(Sheet sheet)
{
    foreach (var file in sheet.Write(Folders.Sprites))
        Console.WriteLine($"{Path.GetFileName(file)}  {new FileInfo(file).Length / 1024} KB");
}
