namespace Client;

/// <summary>Where a tip opens.</summary>
public enum ETipPosititon
{
    ETC_Nomarl = 0,
    ETC_Zero = 1,
}
