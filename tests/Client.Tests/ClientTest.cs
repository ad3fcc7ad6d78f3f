using System.Diagnostics;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests;

/// <summary>
/// An empty scene with a game object, systems that know nothing, settings in memory and files in a folder of its own.
/// It is morning, and only <c>Tick</c> moves the clock.
/// An error that is logged meanwhile, by the client or its server, fails the test unless <see cref="Errors"/> expects it.
/// </summary>
public abstract class ClientTest : IDisposable
{
    private const int Hour = 10;
    private const float FrameSeconds = 0.02f;

    /// <summary>For what comes from other threads, however busy the machine is.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(30);

    private readonly string _userFolder = Device.PersistentFolder;

    protected ClientTest()
    {
        GameLoop.Reset();
        Device.Clock = FrameClock.At(Hour, net.LocalLogin.ZoneHours);
        Chance.Seed = 1;
        Prefs.InMemory = true;
        Prefs.DeleteAll();
        Device.PersistentFolder = Directory.CreateTempSubdirectory("client").FullName;
        DeveloperLog.Level = (int)DebugEx.LogType.Log;
        EngineLog.Logged += Note;
        TestGame.ForgetSystems();
        TableList.Release();
        // Most tests do without tables, whose complaints would only hide other lines.
        TableLoader.LogError = Console.Error.WriteLine;
        Game = new SceneObject("Game").Add<TestGame>();
        Game.Data = new GameData();
        Game.GetSdk()?.Data = new(1);
        SYSServerSystem.ms_kInstance = null;
        SYSServerSystem.IsJson = false;
        Logs.Clear();

        // Only from here on: the game object has complained that it found no bundles.
        Errors = new ErrorWatch();
    }

    /// <summary><c>Errors.Expect("part of the text")</c> announces an error that the test brings about.</summary>
    protected ErrorWatch Errors { get; }

    protected TestGame Game { get; }

    protected List<string> Logs { get; } = [];

    private static bool KeepsStep =>
        Client.Game.Instance() is TestGame { Host: not null } game && game.GetConnector()?.IsConnected() == true;

    public virtual void Dispose()
    {
        EngineLog.Logged -= Note;
        Errors.Dispose();
        Game.m_kConnector?.Disconnect();
        GameLoop.Use();
        GameLoop.Reset();
        TestGame.ForgetSystems();
        WebCall.Detour = null;
        Device.Clock = TimeProvider.System;
        Directory.Delete(Device.PersistentFolder, true);
        Device.PersistentFolder = _userFolder;
        GC.SuppressFinalize(this);
        if (Errors.Unexpected.Where(static error => !CheckoutContent.Excuses(error)).ToList() is [_, ..] errors)
        {
            Assert.Fail($"Errors that the test didn't expect:\n{string.Join('\n', errors)}");
        }
    }

    protected static void Tick(int frames = 1, float seconds = 0.1f)
    {
        for (; frames > 0; frames--)
        {
            GameLoop.Tick(seconds);
        }
    }

    /// <summary>
    /// Runs frames until the condition holds. With a server that keeps step only the frames' own seconds count; without one, what
    /// comes over sockets also gets real time.
    /// </summary>
    protected static bool Within(float seconds, Func<bool> holds)
    {
        var begun = Stopwatch.GetTimestamp();
        for (float passed = 0; !holds(); passed += FrameSeconds)
        {
            if (passed > seconds && (KeepsStep || Stopwatch.GetElapsedTime(begun) > _patience))
            {
                return false;
            }

            if (!KeepsStep)
            {
                Thread.Sleep(1);
            }

            Tick(1, FrameSeconds);
        }

        return true;
    }

    /// <summary>As if the server had sent it.</summary>
    protected static void Receive(ProtocolType id, object message)
    {
        var body = new MemoryStream();
        NetReciever.Serializer.Serialize(body, message);
        body.Position = 0;
        MessageDispatcher.Instance().ProcessMsg((int)id, body);
    }

    private void Note(string text, string stack, LogKind kind)
    {
        lock (Logs)
        {
            Logs.Add(text);
        }
    }
}
