using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The bags that can be made larger.</summary>
public partial class SYSInfoSystem
{
    public enum EExpandType { EET_WEAPON, EET_RUNE, EET_COUNT }

    private readonly int[] m_kBagLimit = [400, 400];

    public int GetBagLimit(EExpandType eType) => m_kBagLimit.ElementAtOrDefault((int)eType);

    /// <summary>The next step, or none for a bag at its largest.</summary>
    public CSVBagExpansionConfig.Item? FindNextConfig(EExpandType eType) =>
        eType is < 0 or >= EExpandType.EET_COUNT
            ? null
            : CSVBagExpansionConfig.Instance().NextStep((int)eType, GetBagLimit(eType));

    public static void RequestExpand(int nCsvID)
    {
        Wire.Ask(new GameEvent { eventtype = nCsvID }, ProtocolType.CS_BAG_EXPAND, ProtocolType.SC_BAG_EXPAND);
    }

    private void OnBagExpanded(int iMsgType, Stream kStream)
    {
        if (CSVBagExpansionConfig.Instance().GetItem(Read<GameEvent>(kStream)?.eventtype ?? -1)
            is { nBagType: >= 0 and < (int)EExpandType.EET_COUNT } step)
        {
            m_kBagLimit[step.nBagType] = step.nNewCapacity;
            MessageHelper.Broadcast(MessageName.MN_BagExpandRefresh);
        }
    }

    private void OnGetBagLimit(int iMsgType, Stream kStream)
    {
        if (Read<GameEvent>(kStream)?.intparam is [var weapons, var runes, ..])
        {
            (m_kBagLimit[0], m_kBagLimit[1]) = (weapons, runes);
        }
    }
}
