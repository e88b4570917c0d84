using Skirmora.Desktop;

var options = Options.Read(args, out var reason);
if (options == null || options.WantsHelp)
{
    if (reason != "")
        Console.Error.WriteLine(reason);
    Console.WriteLine(Options.Help);
    return options == null ? 1 : 0;
}

using var display = new Display();
display.RunOneFrame();
display.Painter.DrawCanvases = b => { b.Fill(new(100,100), new(200,50), new Color(255,0,0)); b.Fill(new(150,120), new(200,50), new Color(0,255,0,128));
 var q = b.Next(null); for (int i=0;i<4;i++) { q[i].Texture = Corner.NoTexture; q[i].Tint=Tint.White; q[i].Flash = new Color(0,0,255,128); }
 q[0].Place=new(500,100); q[1].Place=new(600,150); q[2].Place=new(550,250); q[3].Place=new(450,200); };
display.Painter.Save("/tmp/window-scratch/a.png");
return 0;
