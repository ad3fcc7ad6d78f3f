namespace Client;

/// <summary>What a web request for team battles asks for.</summary>
public enum EUrlMethodType
{
    EUMT_None = 0,
    EUMT_GETTEANINFO = 1,
    EUMT_GETWINNERINFO = 2,
    EUMT_GETBETHISTORY = 3,
    EUMT_GETNOTES = 4,
    EUMT_GETBRECORDS = 5,
    EUMT_GETCHALLTIMES = 6,
    EUMT_GETTROOP = 7,
    EUMT_GETTEAMPRICE = 8,
    EUMT_GETBRECORD = 9,
    EUMT_GETBRECORDABS = 10,
    EUMT_GETTROOPINFO = 11,
}
