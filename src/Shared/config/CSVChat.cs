namespace Shared;

/// <summary>The chat channels.</summary>
[Table]
public sealed partial class CSVChat
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>1 shows the channel.</summary>
        public int isOpen;
        /// <summary>Note for designers.</summary>
        public string isStrBeizhu;
    }
}
