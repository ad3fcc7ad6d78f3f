namespace Shared;

/// <summary>Markets that windows lead to, by their ids in <see cref="CSVSMarket"/>.</summary>
public enum EMarket
{
    Guild = 2,
    Dispatch = 3,
    Exchange = 4,
    Arena = 5,
    Heavenly = 2001,
    Road = 5001,
}
