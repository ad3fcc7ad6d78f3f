using Engine;
using Shared;

namespace Client.Tests;

/// <summary>An empty scene with a game object, settings in memory and files in a folder of its own.</summary>
public abstract class ClientTest : IDisposable
{
    private readonly string _userFolder = Device.PersistentFolder;

    protected ClientTest()
    {
        GameLoop.Reset();
        Prefs.InMemory = true;
        Prefs.DeleteAll();
        Device.PersistentFolder = Directory.CreateTempSubdirectory("client").FullName;
        DebugEx.SetLogLevel((int)DebugEx.LogType.Log);
        EngineLog.Logged += Note;
        MessageDispatcher.Exit();
        MessageHelper.Exit();
        TableList.Release();
        // Most tests do without tables, whose complaints would only hide other lines.
        TableLoader.LogError = Console.Error.WriteLine;
        Game = new SceneObject("Game").Add<TestGame>();
        Game.Data = new GameData();
        Game.GetSdk()?.Data = new(1);
        SYSServerSystem.ms_kInstance = null;
        SYSServerSystem.IsJson = false;
        Logs.Clear();
    }

    protected TestGame Game { get; }

    protected List<string> Logs { get; } = [];

    public virtual void Dispose()
    {
        EngineLog.Logged -= Note;
        GameLoop.Use();
        GameLoop.Reset();
        Directory.Delete(Device.PersistentFolder, true);
        Device.PersistentFolder = _userFolder;
        GC.SuppressFinalize(this);
    }

    protected static void Tick(int frames = 1, float seconds = 0.1f)
    {
        for (; frames > 0; frames--)
        {
            GameLoop.Tick(seconds);
        }
    }

    /// <summary>Goes on with frames until it holds; what comes over sockets takes real time.</summary>
    protected static bool Within(float seconds, Func<bool> holds)
    {
        DateTime end = DateTime.UtcNow.AddSeconds(seconds);
        while (!holds())
        {
            if (DateTime.UtcNow > end)
            {
                return false;
            }

            Thread.Sleep(1);
            Tick(1, 0.001f);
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
