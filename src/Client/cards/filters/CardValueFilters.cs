namespace Client;

// The filters that test one number of a card. Each numbers its modes in its own way.

public class CardQualityFilter(CardQualityFilter.FILTER_TYPE eType)
    : CardRowFilter(Mode(eType, FILTER_TYPE.FT_KEEP, FILTER_TYPE.FT_ELIMINATE), static card => card.Quality())
{
    public enum FILTER_TYPE { FT_ELIMINATE = 0, FT_KEEP = 1 }

    public void AddQuality(int nQuality) => Chosen.Add(nQuality);
}

public class CardDiamondSubQualityFilter(CardDiamondSubQualityFilter.FILTER_TYPE eType)
    : CardRowFilter(Mode(eType, FILTER_TYPE.FT_KEEP, FILTER_TYPE.FT_ELIMINATE), static card => card.SubQuality())
{
    public enum FILTER_TYPE { FT_ELIMINATE = 0, FT_KEEP = 1 }

    public void AddDiamondSubQuality(int nDiamondSubQuality) => Chosen.Add(nDiamondSubQuality);
}

public class CardIdFilter(CardIdFilter.ID_FILTER_TYPE eType)
    : CardValueFilter(Mode(eType, ID_FILTER_TYPE.FT_KEEP, ID_FILTER_TYPE.FT_ELIMINATE), static card => card.GetCsvId())
{
    public enum ID_FILTER_TYPE { FT_ELIMINATE = 0, FT_KEEP = 1 }

    public void AddId(int nId) => Chosen.Add(nId);
}

public class CardCSVIDFilter(CardCSVIDFilter.CSV_ID_FILTER_TYPE eType)
    : CardValueFilter(Mode(eType, CSV_ID_FILTER_TYPE.TIFT_KEEP, CSV_ID_FILTER_TYPE.TIFT_REMOVE), static card => card.GetCsvId())
{
    public enum CSV_ID_FILTER_TYPE { TIFT_KEEP = 0, TIFT_REMOVE = 1 }

    public void AddCSVID(int nCSVID) => Chosen.Add(nCSVID);
}

public class CardLevelFilter(CardLevelFilter.Level_FILTER_TYPE eType)
    : CardValueFilter(Mode(eType, Level_FILTER_TYPE.AFT_KEEP, Level_FILTER_TYPE.AFT_REMOVE), static card => card.GetLevel())
{
    public enum Level_FILTER_TYPE { AFT_KEEP = 0, AFT_REMOVE = 1 }

    public void AddLevel(int nLevel) => Chosen.Add(nLevel);
}

public class CardAdvLevelFilter(CardAdvLevelFilter.ADV_FILTER_TYPE eType)
    : CardValueFilter(Mode(eType, ADV_FILTER_TYPE.AFT_KEEP, ADV_FILTER_TYPE.AFT_REMOVE), static card => card.GetAdvancedLevel())
{
    public enum ADV_FILTER_TYPE { AFT_KEEP = 0, AFT_REMOVE = 1 }

    public void AddAdvLevel(int nAdvLevel) => Chosen.Add(nAdvLevel);
}

public class CardMilitypeFilter(CardMilitypeFilter.MILI_FILTER_TYPE eType)
    : CardValueFilter(Mode(eType, MILI_FILTER_TYPE.MFT_KEEP, MILI_FILTER_TYPE.MFT_REMOVE), static card => card.Militype())
{
    public enum MILI_FILTER_TYPE { MFT_KEEP = 0, MFT_REMOVE = 1 }

    public void AddMilitype(int nMilitype) => Chosen.Add(nMilitype);
}

public class CardCountryFilter(CardCountryFilter.COUNTRY_FILTER_TYPE eType)
    : CardValueFilter(Mode(eType, COUNTRY_FILTER_TYPE.CFT_KEEP, COUNTRY_FILTER_TYPE.CFT_REMOVE), static card => card.Country())
{
    public enum COUNTRY_FILTER_TYPE { CFT_KEEP = 0, CFT_REMOVE = 1 }

    public void AddCountry(int nCountry) => Chosen.Add(nCountry);
}

public class CardCommonFilter(CardCommonFilter.COMMON_FILTER_TYPE eType)
    : CardValueFilter(Mode(eType, COMMON_FILTER_TYPE.CFT_KEEP, COMMON_FILTER_TYPE.CFT_REMOVE), static card => card.GetUncommon())
{
    public enum COMMON_FILTER_TYPE { CFT_KEEP = 0, CFT_REMOVE = 1 }

    public void AddCommon(int nCommon) => Chosen.Add(nCommon);
}

public class CardStyleFilter(CardStyleFilter.STYLE_FILTER_TYPE eType)
    : CardValueFilter(Mode(eType, STYLE_FILTER_TYPE.SFT_KEEP, STYLE_FILTER_TYPE.SFT_REMOVE), static card => card.Style())
{
    public enum STYLE_FILTER_TYPE { SFT_KEEP = 0, SFT_REMOVE = 1 }

    public void AddStyle(int nStyle) => Chosen.Add(nStyle);
}
