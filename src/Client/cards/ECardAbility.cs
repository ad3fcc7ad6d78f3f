namespace Client;

/// <summary>The abilities of a card.</summary>
public enum ECardAbility
{
    CA_None = 0,
    CA_Wuli = 1,
    CA_Zhili = 2,
    CA_Bingli = 3,
    CA_Zhanli = 4,
    CA_Morale = 5,
    CA_JueXing = 6,
    CA_School = 7,
}
