using Server;
using Shared;

using var host = new Host(new ServerOptions { DataFolder = Path.Combine(PlayFolder.Path, "server") });
Console.WriteLine($"The server listens on port {host.GamePort}.");
Thread.Sleep(Timeout.Infinite);
