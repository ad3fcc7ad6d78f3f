using System.Numerics;
using Engine;
using Lua;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.lua;

public sealed class ExportTests : ScriptTest
{
    [Fact]
    public void EveryFunctionIsThereAndAMistakeOnlyCostsItsResults()
    {
        Errors.Expect("SetGridWidth", "SetScale", "stack traceback");
        Assert.True(((LuaTable)Global("cs")!).Pairs().Count >= 476);
        Assert.Equal(["after"],
            Run("local r = cs.SetGridWidth({}, 3); assert(r == nil); assert(select('#', cs.SetScale(nil, 1, 1, 1)) == 0); return 'after'"));
        Assert.Equal(4, Logs.Count);
        Assert.StartsWith("SetGridWidth: System.ArgumentException: argument 1", Logs[0]);
        Assert.Contains("stack traceback", Logs[1]);

        Logs.Clear();
        Run("cs.GetCurActiveTask(); cs.GetCurActiveTask()");
        Assert.True(Logs.Count <= 1);
    }

    [Fact]
    public void FindsShapesAndEndsObjects()
    {
        var top = new SceneObject("top");
        var leaf = new SceneObject("leaf", new SceneObject("branch", top.Transform).Transform);
        leaf.Add<BoxCollider>();
        Assert.Equal([leaf, leaf, leaf.Get<BoxCollider>(), null], Run("""
            local top = ...
            local a, b, c = cs.FindObjects(top, 'branch/leaf', '', 'leaf', 'BoxCollider', 'none', '')
            return cs.Find(top, 'branch.leaf'), a, b, c
            """, top));

        leaf.Transform.LocalScale = new Vector3(2);
        Assert.Equal([2.0, true, 1.0], Run("""
            local leaf, place = ...
            cs.AddBoxCollider(leaf, 5, 0, 5, 0, 1, 0)
            local all = cs.GetComponents(leaf, 'BoxCollider')
            cs.SetPosition(leaf, 10, 0, 0)
            cs.SetScale(leaf, 1, 1, 1)
            local way = cs.GetWorldPosFromLocal(cs.GetComponent(leaf, 'Transform'), 1, 0, 0)
            return #all, cs.IsActive(leaf), way.x
            """, leaf));
        Assert.Equal(new Vector3(0.25f, 0.5f, 0.25f), leaf.GetAll<BoxCollider>()[1].Size);

        Run("held = ...", top);
        Scenes.DestroyNow(top);
        Assert.Equal([true, null], Run("return cs.IsDestroyed(held), (cs.Find(held, 'leaf'))"));
    }

    [Fact]
    public void ReadsAndFillsRecordsAndLists()
    {
        Errors.Expect("System.Diagnostics.Process");
        var message = new GameEvent { eventtype = 3, strparam = ["a", "b"] };
        Assert.Equal([8.0, 2.0, 2.0, "b", null, null, true], Run("""
            local m = ...
            local same = cs.GameEvent(7) ~= m
            m.intparam = cs.CreateList('System.Int32')
            cs.AddToList(m.intparam, 2.5)
            cs.AddToList(m.intparam, 9)
            cs.RemoveToList(m.intparam, 1)
            m.eventtype = 8
            return m.eventtype, #m.strparam, m.strparam.Count, m.strparam[1], m.strparam[2], m.nothing, same and cs.ContainsToList(m.intparam, 2.5)
            """, message));
        Assert.Equal((8, 2), (message.eventtype, Assert.Single(message.intparam!)));

        Assert.Equal([1.0, true, 5.0, true], Run("""
            cs.EnumerationAsInt('ELevel')
            local number = ELevel.LVL_CharCreate
            cs.Enumeration('ELevel')
            local v = cs.CreateInstance('Vector3'); v.x = 5
            return number, type(ELevel.LVL_CharCreate) == 'userdata', v.x, cs.CreateInstance('System.Diagnostics.Process') == nil
            """));
    }

    [Theory]
    [InlineData("7", 7, 0)]
    [InlineData("true", 3, 2)]
    [InlineData("nil", 3, 2)]
    [InlineData("'7'", 3, 2)]
    public void AFieldTakesOnlyItsOwnKind(string value, int kept, int logged)
    {
        Errors.Expect("eventtype takes", "stack traceback");
        var message = new GameEvent { eventtype = 3 };
        Run($"cs.SetField(..., 'eventtype', {value})".Replace("...", "(...)", StringComparison.Ordinal), message);
        Assert.Equal((kept, logged), (message.eventtype, Logs.Count));
    }

    [Fact]
    public void BytesComeBackAsTheyWent()
    {
        var message = new GameEvent { bytesparam = [[0, 255, 200]] };
        Run("local list = (...).bytesparam; cs.AddToList(list, list[0]); list[0] = list[0] .. '\\128'", message);
        Assert.Equal([[0, 255, 200, 128], [0, 255, 200]], message.bytesparam);
    }

    [Fact]
    public void TouchesCanBeStoppedAndLetThroughAgain()
    {
        var touches = UITouchCamera.Make("camera");
        Run("cs.SetUICameraEnable(false)");
        Assert.False(touches.Enabled);
        Run("cs.SetUICameraEnable(true)");
        Assert.True(touches.Enabled);
    }

    [Fact]
    public void CallsBackWithTheExtraValues()
    {
        var button = new SceneObject("button");
        Run("""
            local go = ...
            heard = {}
            local function hear(...) heard[#heard + 1] = {...} end
            cs.AddClick(go, hear, 7, 'a')
            cs.AddClick(go, hear)
            cs.AddPrees(go, hear, 1)
            """, button);
        var listener = UIEventListener.Get(button);
        listener.onClick!(button);
        listener.onPress!(button, true);
        Assert.Equal([7.0, "a", button, 1.0, true],
            Run("return heard[1][1], heard[1][2], heard[2][1], heard[3][1][0], heard[3][2]"));

        Run("cs.SetClick(..., function(...) heard = {select('#', ...), ...} end)", button);
        listener.onClick!(button);
        Assert.Equal([2.0, null, button], Run("return heard[1], heard[2], heard[3]"));
    }

    [Fact]
    public void HearsMessagesAndEvents()
    {
        Run("""
            count = 0
            cs.RegeditMsgScriptFunc(4711, function(m) kind = m.eventtype; count = count + 1 end, 'velmorprotocol.GameEvent')
            cs.RegeditMsgScriptFunc(4711, function(...) plain = select('#', ...); count = count + 1 end)
            """);

        // The client's own handler comes after those of scripts, and reads on from where the stream stands.
        var read = 0;
        MessageDispatcher.Instance().RegeditMsgFunc(4711, (_, body) =>
            read = ((GameEvent)NetReciever.Serializer.Deserialize(body, null, typeof(GameEvent))).eventtype);
        Receive((ProtocolType)4711, new GameEvent { eventtype = 12 });
        Assert.Equal([12.0, 0.0, 2.0], Run("return kind, plain, count"));
        Assert.Equal(12, read);
    }

    [Theory]
    [InlineData("cs.NumberShorthand(100000)", "100k")]
    [InlineData("cs.NumberShorthand(-500000)", "-500000")]
    [InlineData("cs.NumberInFull(46666000)", "46,666,000")]
    [InlineData("cs.GetRgbaTextStr('x', {255, 0, 10, 128}, true)", "[FF000A]x[-]")]
    [InlineData("cs.IsNameValid('汉字_9')", true)]
    [InlineData("cs.IsNameValid('a b')", false)]
    [InlineData("cs.GetStringLen('三个字')", 3.0)]
    [InlineData("cs.IsNumberInByteList(9, '\\0\\1')", true)]
    [InlineData("cs.IsNumberInByteList(0, '\\1')", false)]
    [InlineData("cs.GetDiffTime(5, 1)", "00:00")]
    [InlineData("cs.GetDiffTime(5)", "")]
    [InlineData("cs.DoubleToString(0.1 + 0.2)", "0.3")]
    [InlineData("cs.GetPlatform()", "Android")]
    [InlineData("cs.GetStackTopUIType()", 230.0)]
    [InlineData("select('#', cs.IsSceneCharCreate())", 0.0)]
    [InlineData("cs.FillSelfAvatarForPhp('12|5|3')", null)]
    [InlineData("cs.ValidSelfAvatar(nil)", false)]
    [InlineData("#cs.GetMyFriendList(true)", 0.0)]
    [InlineData("cs.IsGuildPresident()", false)]
    [InlineData("type(cs.GetOrSetGuildeFinish(5))", "boolean")]
    [InlineData("select('#', cs.GetOrSetGuildeFinish(5, false))", 0.0)]
    [InlineData("cs.GetSubtracDay(86400 * 3 + 5, 86400 * 3 + 9)", 0.0)]
    [InlineData("cs.LoadLocalFile('none.txt')", null)]
    [InlineData("cs.SaveLocalFile('a.txt', 'x') .. cs.LoadLocalFile('a.txt')", "xx")]
    public void AnswersWhatScriptsAsk(string call, object? answer) => Assert.Equal(answer, Global(call));

    /// <summary>Scripts may come from a stranger's server: they reach neither other files nor what the game runs on.</summary>
    [Theory]
    [InlineData("cs.SaveLocalFile('../' .. away:match('[^/]+$'), 'x')")]
    [InlineData("cs.SaveLocalFile(away, 'x')")]
    [InlineData("cs.LoadLocalFile(away)")]
    [InlineData("cs.SaveLocalFile('server/game.db', 'x')")]
    [InlineData("cs.LoadLocalFile('credentials.key')")]
    [InlineData("cs.SaveLocalFile('uab_en.list', 'x')")]
    [InlineData("cs.CreateInstance('TVG.UabInfoFile')")]
    [InlineData("cs.AddComponent(thing, 'CardCapture')")]
    [InlineData("cs.GetComponentType('CardCapture')")]
    public void ScriptsHaveNoFilesButTheirOwn(string way)
    {
        Errors.Expect("no file for scripts", "Fail to get type", "there is no component", "stack traceback");

        // Beside the folder, under a name that no other run has.
        var away = $"{Device.PersistentFolder}.away";
        string[] files =
        [
            away,
            System.IO.Path.Combine(Device.PersistentFolder, "server", "game.db"),
            System.IO.Path.Combine(Device.PersistentFolder, "credentials.key"),
        ];
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(files[1])!);
        Array.ForEach(files, static file => File.WriteAllText(file, "kept"));
        try
        {
            Assert.Null(Run($"away, thing = ... return ({way})", away, new SceneObject("any"))[0]);
            Assert.All(files, static file => Assert.Equal("kept", File.ReadAllText(file)));
        }
        finally
        {
            File.Delete(away);
        }
    }

    [Fact]
    public void BattleRecordsTravelAsText()
    {
        var record = new BattleData { id = "77", limitround = 30 };
        var read = Assert.IsType<BattleData>(Assert.Single(Run(
            "return cs.ConvertString2Record(cs.ConvertRecord2String(...))", record)));
        Assert.Equal(("77", 30), (read.id, read.limitround));
    }

    [Fact]
    public void ReadsTables()
    {
        GameContent.Load();
        Assert.Equal([true, false], Run("return cs.CheckCanTransServerInAct(102), cs.CheckCanTransServerInAct(-1)"));
        Assert.Equal([true, 1.0, null], Run("""
            local all = cs.GetCsvList('CSVShop')
            local first = all[1]
            local some = cs.GetCsvList('CSVShop', 'id', first.id)
            return #all > 1 and cs.FindCsvItem('CSVShop', first.id) == first, #some, (cs.FindCsvItem('CSVShop', -1))
            """));
    }

    [Fact]
    public void KeepsTimersByTheirKey()
    {
        Errors.Expect("已在运行中");
        var owner = new SceneObject("owner");
        Run("count = 0; for i = 1, 2 do cs.AddTimer(..., function() count = count + i end, 'key', 0.15, true) end", owner);
        for (var i = 0; i < 6; i++)
        {
            Tick();
            TimerManager.Update();
        }

        Assert.Equal(1.0, Global("count"));
        Assert.Contains("当前key已在运行中：key", Logs);

        // One on an object that stays ends with its script, and the next script has its key.
        Run("cs.AddTimer(..., function() end, 'lasting', 0.01, false)", owner);
        Scripts.Init("bootstrap");
        Logs.Clear();
        Run("count = 0; cs.AddTimer(..., function() count = count + 1 end, 'lasting', 0.01, true)", owner);
        Tick();
        TimerManager.Update();
        Assert.Equal(1.0, Global("count"));
        Assert.Empty(Logs);
    }

    [Fact]
    public void HashesTakesApartAndReadsWhatScriptsCant()
    {
        Errors.Expect("DeserilizeByteToGameEvent", "stack traceback");
        Assert.Equal([440920331.0, -2128831035.0, "900150983cd24fb0d6963f7d28e17f72", "-12", 4.0, 0.0, 2.0], Run("""
            return cs.GetFNV1a32('abc'), cs.GetFNV1a32(''), cs.CalcMD5('abc'), table.concat(cs.NumToTable(-12), ''),
                cs.GetNumByteValueByIndex(5, 2), cs.GetNumByteValueByIndex(5, 1), cs.GetNumByteValueByIndex(6, 33)
            """));

        byte[] Bytes(object record) => new velmorSerializer().Serialize(record).ToArray();
        List<byte[]> events = [Bytes(new GameEvent { eventtype = 4 }), Bytes(new GameEvent { eventtype = 9 })];
        Assert.Equal([2.0, 9.0, true], Run("""
            local events, broken = ...
            local read = cs.DeserilizeByteToGameEvent(events)
            return #read, read[1].eventtype, cs.DeserilizeByteToGameEvent(broken) == nil
            """, events, new List<byte[]> { events[0], new byte[] { 0x1A, 0x7F } }));

        var stone = new SceneObject("stone");
        stone.Transform.Rotation = Quaternion.CreateFromRotationMatrix(new Matrix4x4(0, 1, 0, 0, 0, 0, 1, 0, 1, 0, 0,
            0, 0, 0, 0, 1));
        Assert.Equal(90, (double)Run("return cs.PubCalcKojiRotateAngle(...)", stone.Transform, 0, 1)[0]!, 3);
    }
}
