using System.Collections;
using System.Globalization;
using System.Text.Json;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Two warriors of a building who have met, or one alone. Their fight can be watched.</summary>
public class UIGuildWarriorPair : UIDragBaseItem
{
    private const int Patience = 10;

    /// <summary>Red, then blue.</summary>
    [Layout] public UIGuildWarriorInfo[] m_kWarriors = [];
    [Layout] public SceneObject m_kBtnFight;

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    private UIData? Pair => Data as UIData;

    /// <summary>What a row shows.</summary>
    public class UIData
    {
        public T_BuildingPlayerNode? red;
        public T_BuildingPlayerNode? blue;
        public uint battleid;
        public string battle = "";
        public uint winner_id;
    }

    public override void RefreshData()
    {
        if (Pair is { } pair)
        {
            Show(m_kWarriors[0], true, pair.red);
            Show(m_kWarriors[1], false, pair.blue);
            m_kBtnFight.SetActive(pair.red is not null && pair.blue is not null);
            FetchMissing();
        }

        base.RefreshData();
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnFight).onClick = _ =>
    {
        // Others may fight here when he answers.
        var battle = Pair?.battle ?? "";
        UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_GuildWar_WatchRecord"),
            () => RunRoutine(RecordCentre.Fetch(battle, Watch)), null);
    };

    protected override void OnSwitchedOn() => FetchMissing();

    private static void Show(UIGuildWarriorInfo card, bool red, T_BuildingPlayerNode? player)
    {
        card.Owner.SetActive(player is not null);
        if (player is not null)
        {
            card.SetData(red, player.player_id, player.server_id, player.avatar_id, player.player_name ?? "", player.guild_title,
                player.fighting, player.tired_layer, player.avatar_info);
        }
    }

    private static HttpRequest Ask(EUrlMethodType method, Action<WebForm> fill)
    {
        var form = new WebForm().Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Method), CSVUtility.GetPhpMethodName(method));
        fill(form);
        return new HttpRequest(UT_IniConfigSystem.Instance().GetUrl("BattleRecordUrl"), HttpRequest.RequestMethod.POST,
            form, Patience);
    }

    private static void Watch(BattleData record)
    {
        SYSBattleSystem.Instance().WatchRecordAsFight(record);
        War.m_bFighting = true;
    }

    /// <summary>The generals of whoever isn't known yet are asked for, for the details of their cards.</summary>
    private void FetchMissing()
    {
        var unknown = new[] { Pair?.red, Pair?.blue }.OfType<T_BuildingPlayerNode>().Select(static player => player.player_id)
            .Where(static id => War.GetPlayer((int)id) is null).ToList();
        if (unknown.Count > 0 && Owner.ActiveInScene)
        {
            RunRoutine(Fetch(string.Concat(unknown.Select(static id => $"{id} "))));
        }
    }

    private static IEnumerator Fetch(string ids)
    {
        using var request = Ask(EUrlMethodType.EUMT_GETTROOPINFO, form => form
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Playerid), ids)
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_BattleType),
                ((int)(War.isInGuildBattle ? EBattleType.EBT_Guild : EBattleType.EBT_Global))
                    .ToString(CultureInfo.InvariantCulture)));
        yield return request.Send();
        if (request.Success && JsonText.Parse(request.Text ?? "") is { RootElement.ValueKind: JsonValueKind.Array } answer)
        {
            using (answer)
            {
                foreach (var player in answer.RootElement.EnumerateArray().Where(static player =>
                    player.ValueKind == JsonValueKind.Object))
                {
                    Keep(player);
                }
            }
        }
    }

    private static void Keep(JsonElement player)
    {
        var id = CellNumbers.Read(JsonText.Of(player, "playerid"));
        var cards = CellNumbers.All(JsonText.Of(player, "csvids"), ' ').ToList();
        var skins = CellNumbers.All(JsonText.Of(player, "skinids"), ' ').ToList();
        skins.AddRange(Enumerable.Repeat(0, Math.Max(0, cards.Count - skins.Count)));
        War.SetPlayer(id, JsonText.Of(player, "name"),
            War.GetWarriorData(id)?.m_iFighting ?? CellNumbers.Read(JsonText.Of(player, "zhanli")), cards, skins);
    }
}
