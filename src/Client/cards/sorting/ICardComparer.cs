namespace Client;

/// <summary>One criterion in the order of cards.</summary>
public interface ICardComparer
{
    long GetValue(int guid);
}
