using Client;
using Lua;
using Shared;

namespace Script;

public static partial class GameLogicExport2Lua
{
    public static int GetCardWeightByNguid(in LuaArguments a) =>
        a.Return(SYSCardSystem.Instance().FindOneCard(a.Int(1))?.GetWeightByAdvLevel() ?? 0);

    public static int GetTrainingBookCount(in LuaArguments a) => a.Return(SysTrainingWarrior.Instance().GetBookCount(a.Int(1)));

    public static int GetNeedBookItem(in LuaArguments a)
    {
        var book = CSVTrainingBookInfo.Instance().GetItem(a.Int(1))
            ?? throw new ArgumentException($"There is no book {a.Int(1)}.");
        return a.Return(SysTrainingWarrior.Instance().GetMeterialBookCSVItem(book));
    }

    public static int GetPassiveSkillDesc(in LuaArguments a) => a.Return(Info.GetPassiveSkillDesc(a.Int(1), a.Int(2)));

    /// <summary>Takes a card's new destiny level and exp; answers its destiny's power and points.</summary>
    public static int UpdateCardTianMing(in LuaArguments a)
    {
        var card = SYSCardSystem.Instance().FindOneCard(a.Int(1))
            ?? throw new ArgumentException($"No card has the guid {a.Int(1)}.");
        var power = card.SetTianMinInfo(a.Int(2), a.Int(3));
        SYSBuduiSystem.Instance().CheckNeedUpdateZhanli();
        return a.ReturnAll(power, card.TianMingJiangli);
    }
}
