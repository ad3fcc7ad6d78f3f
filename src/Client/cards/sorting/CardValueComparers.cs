namespace Client;

// The comparers that read one number of a card.

public class CardQualityComparer(CardQualityComparer.QUALITY_SORT_TYPE eType)
    : CardValueComparer(ESortType.ST_Quality, (SORT_ORDER_TYPE)eType, static card => card.Quality())
{
    public enum QUALITY_SORT_TYPE { QST_BIG_IN_FRONT = 0, QST_SML_IN_FRONT = 1 }
}

public class CardMilitypeComparer(CardMilitypeComparer.MILITYPE_SORT_TYPE eType)
    : FoundCardComparer(ESortType.ST_Militype, (SORT_ORDER_TYPE)eType, static card => card.Militype())
{
    public enum MILITYPE_SORT_TYPE { MST_BIG_IN_FRONT = 0, MST_SML_IN_FRONT = 1 }
}

public class CardCountryComparer(CardCountryComparer.COUNTRY_SORT_TYPE eType)
    : FoundCardComparer(ESortType.ST_Nation, (SORT_ORDER_TYPE)eType, static card => card.Country())
{
    public enum COUNTRY_SORT_TYPE { CST_BIG_IN_FRONT = 0, CST_SML_IN_FRONT = 1 }
}

public class CardLevelComparer(CardLevelComparer.LEVEL_SORT_TYPE eType)
    : FoundCardComparer(ESortType.ST_Level, (SORT_ORDER_TYPE)eType, static card => card.GetLevel())
{
    public enum LEVEL_SORT_TYPE { LST_BIG_IN_FRONT = 0, LST_SML_IN_FRONT = 1 }
}

public class CardAdvLevelComparer(CardAdvLevelComparer.LEVEL_SORT_TYPE eType)
    : FoundCardComparer(ESortType.ST_AdvLevel, (SORT_ORDER_TYPE)eType, static card => card.GetAdvancedLevel())
{
    public enum LEVEL_SORT_TYPE { LST_BIG_IN_FRONT = 0, LST_SML_IN_FRONT = 1 }
}

public class CardRareComparer(CardRareComparer.RARE_SORT_TYPE eType)
    : FoundCardComparer(ESortType.ST_AdvLevel, (SORT_ORDER_TYPE)eType, static card => card.Rare())
{
    public enum RARE_SORT_TYPE { LST_BIG_IN_FRONT = 0, LST_SML_IN_FRONT = 1 }
}

public class CardIdComparer(CardIdComparer.ID_SORT_TYPE eType)
    : FoundCardComparer(ESortType.ST_ID, (SORT_ORDER_TYPE)eType, static card => card.GetCsvId())
{
    public enum ID_SORT_TYPE { IST_BIG_IN_FRONT = 0, IST_SML_IN_FRONT = 1 }
}

public class CardCommonComparer(CardCommonComparer.TYPE_SORT_TYPE eType)
    : CardValueComparer(ESortType.ST_Common, (SORT_ORDER_TYPE)eType,
        static card => card.GetUncommon() == SYSCardSystem.RichKind ? 0 : 1)
{
    public enum TYPE_SORT_TYPE { TST_BIG_IN_FRONT = 0, TST_SML_IN_FRONT = 1 }

    /// <summary>Whether the first kind is the lower one. What is made to be decomposed is below all others.</summary>
    public static bool Compare(int nFrontCommon, int nBackCommon) => nFrontCommon != nBackCommon
        && (nFrontCommon == SYSCardSystem.RichKind || (nBackCommon != SYSCardSystem.RichKind && nFrontCommon < nBackCommon));

    /// <summary>Also tells the other kinds apart, which count as one in a list.</summary>
    public override bool Compare(int nFrontGuid, int nBackGuid, out bool bCanSwap)
    {
        var (front, back) = (KindOf(nFrontGuid), KindOf(nBackGuid));
        bCanSwap = GetOrderType() == SORT_ORDER_TYPE.BIG_IN_FRONT ? Compare(front, back) : Compare(back, front);
        return front != back;

        static int KindOf(int guid) => SYSCardSystem.Instance().FindOneCardForGenerator(guid)?.GetUncommon() ?? 0;
    }
}
