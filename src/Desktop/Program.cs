using Desktop;
using Shared;
using Widgets;

Engine.Memory.KeepTogether();
Console.SetOut(new ForgivingWriter(Console.Out));
Console.SetError(new ForgivingWriter(Console.Error));
Options options;
try
{
    options = Options.Parse(args);
}
catch (FormatException wrong)
{
    Console.Error.WriteLine($"{wrong.Message}\n{Options.Usage}");
    return 2;
}

// There only the main thread may own a window.
if (OperatingSystem.IsMacOS())
{
    return Play(options);
}

// Scripts and layouts nest deeply, so the game gets more stack than a main thread has.
int result = 1;
var game = new Thread(() => result = Play(options), 64 << 20) { Name = "Game" };
game.Start();
game.Join();
return result;

static int Play(Options options)
{
    try
    {
        using var interruption = new Interruption();
        using var log = options.IsPlayed ? new LogFile() : null;
        using var content = options.IsPlayed ? new ContentGuard(PlayFolder.Path) : null;
        using var game = new LocalGame(options);
        using var run = new GameRun(options);
        using var player = options.Route is null ? null : new RoutePlayer(run, game);
        game.Begin();
        try
        {
            bool succeeded = run.Play(player?.Play(options.Route!), options.InSteps ? game.CatchUp : null);
            return interruption.Happened ? Interruption.ExitCode : succeeded ? 0 : 1;
        }
        catch (RouteException stuck)
        {
            Console.Error.WriteLine($"{Sight.Describe()}\nThe route failed at {stuck.Message}");
            run.SaveShot(options.Shot);
            return 1;
        }
    }
    catch (DisplayException missing)
    {
        ContentGuard.Tell(missing.Message);
        return 3;
    }
}
